/** Page footers would ride up on the keyboard and cover the fields. */
export function setFootersShown(shown: boolean): void {
  document
    .querySelectorAll<HTMLElement>('.ion-page ion-footer')
    .forEach(footer => (footer.style.display = shown ? '' : 'none'));
}

export function liftFocusedField(keyboardHeight: number): void {
  const field = document.activeElement;
  const place = field && field !== document.body ? field.getClientRects()[0] : undefined;
  if (!place || place.bottom <= window.innerHeight - keyboardHeight) return;
  const pages = document.querySelectorAll('.ion-page');
  const content = pages[pages.length - 1]?.querySelector('ion-content');
  void content?.scrollToPoint(place.left, place.bottom);
}
