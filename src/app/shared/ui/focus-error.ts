const fields = 'input, textarea, button';

/**
 * Scrolls to an error message in a form, and focuses the field with the error. If the row has no field that
 * can be focused, focuses the row or the message, so that screen readers read it.
 */
export function focusError(fault: HTMLElement): void {
  // No smooth scrolling: in older web views it stops when a dialog opens.
  fault.scrollIntoView({ block: 'center' });
  fault.tabIndex = -1;
  const line = fault.closest<HTMLElement>('app-field-frame');
  for (const target of [line?.querySelector<HTMLElement>(fields), line, fault]) {
    target?.focus({ preventScroll: true });
    if (target && document.activeElement === target) return;
  }
}
