const fields = 'input, textarea, button';

/**
 * Brings what is wrong in a form into view, and the focus to the field that mends it: that in the line, or the line
 * itself. Else the text takes it, which is then read aloud.
 */
export function leadToFault(fault: HTMLElement): void {
  // Not smoothly: older web views stop halfway as soon as a message opens.
  fault.scrollIntoView({ block: 'center' });
  fault.tabIndex = -1;
  const line = fault.closest<HTMLElement>('app-field-frame');
  for (const target of [line?.querySelector<HTMLElement>(fields), line, fault]) {
    target?.focus({ preventScroll: true });
    if (target && document.activeElement === target) return;
  }
}
