/** The framework's buttons keep the focus inside their shadow. */
export function focusedElement(): HTMLElement | null {
  let element = document.activeElement;
  while (element?.shadowRoot?.activeElement) element = element.shadowRoot.activeElement;
  return element as HTMLElement | null;
}

/**
 * Takes the parts of a page behind an open panel out of reach, also for keys and for who listens to the screen.
 * The answer gives them back, and the focus too unless the user has moved it elsewhere.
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
