/** Hides page footers while the keyboard is open: it would push them up, over the fields. */
export function setFootersShown(shown: boolean): void {
  document
    .querySelectorAll<HTMLElement>('.ion-page ion-footer')
    .forEach(footer => (footer.style.display = shown ? '' : 'none'));
}

export function liftFocusedField(keyboardHeight: number): void {
  const field = document.activeElement;
  const place = field?.getClientRects()[0];
  if (!place) return;
  // How much of the field is below the visible part of the screen. On some phones, the window is already
  // smaller by the height of the keyboard.
  const hidden = place.bottom - Math.min(window.innerHeight, screen.height - keyboardHeight);
  if (hidden > 0) void field!.closest('ion-content')?.scrollByPoint(0, hidden, 0);
}
