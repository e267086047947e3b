/** The element with the focus. `ion-button` and the like keep it inside their shadow root. */
export function focusedElement(): HTMLElement | null {
  let element = document.activeElement;
  while (element?.shadowRoot?.activeElement) element = element.shadowRoot.activeElement;
  return element as HTMLElement | null;
}

/**
 * Makes the parts of a page behind an open panel inert, so that neither keys nor screen readers reach them.
 * The returned function undoes that, and puts the focus back unless the user has moved it elsewhere.
 */
export function lockBehind(
  panel: Element,
  parts: readonly Element[],
  focused = focusedElement(),
): () => void {
  for (const part of parts) part.toggleAttribute('inert', true);
  return () => {
    for (const part of parts) part.removeAttribute('inert');
    const now = document.activeElement;
    if (!now || now === document.body || panel.contains(now)) focused?.focus({ preventScroll: true });
  };
}
