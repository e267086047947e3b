/** Returns the focused element, even inside a shadow root, as in `ion-button`. */
export function focusedElement(): HTMLElement | null {
  let element = document.activeElement;
  while (element?.shadowRoot?.activeElement) element = element.shadowRoot.activeElement;
  return element as HTMLElement | null;
}

/**
 * Makes parts of a page inert while a panel covers them, so that keyboard and screen reader users can't reach
 * them. The returned function undoes this, and restores the focus if the user hasn't moved it.
 */
export function makeInert(panel: Element, parts: readonly Element[], focused = focusedElement()): () => void {
  for (const part of parts) part.toggleAttribute('inert', true);
  return () => {
    for (const part of parts) part.removeAttribute('inert');
    const now = document.activeElement;
    if (!now || now === document.body || panel.contains(now)) focused?.focus({ preventScroll: true });
  };
}
