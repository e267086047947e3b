const fields = 'input, textarea, button';

/**
 * Scrolls to an error in a form and focuses the field that fixes it: a field in the row, or the row itself.
 * Otherwise the error text gets the focus, so that a screen reader reads it.
 */
export function leadToFault(fault: HTMLElement): void {
  // Not smoothly: older web views stop scrolling as soon as a message opens.
  fault.scrollIntoView({ block: 'center' });
  fault.tabIndex = -1;
  const line = fault.closest<HTMLElement>('app-field-frame');
  for (const target of [line?.querySelector<HTMLElement>(fields), line, fault]) {
    target?.focus({ preventScroll: true });
    if (target && document.activeElement === target) return;
  }
}
