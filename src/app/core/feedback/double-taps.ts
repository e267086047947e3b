const windows = 'ion-alert, ion-action-sheet, ion-modal, ion-popover, [role=dialog], [role=alertdialog]';
const doubleTapMs = 400;

/**
 * A window closes with the first tap of a double tap, and the second would hit what lies behind it. Keys and calls of
 * `click()` are no taps.
 */
export function swallowTapsThroughWindows(): void {
  let tapped: Element | null = null;
  let tappedAt = 0;
  const listener = (event: MouseEvent) => {
    if (!event.detail) return;
    const target = event.target as Element;
    const now = performance.now();
    if (tapped && now - tappedAt < doubleTapMs && !tapped.contains(target)) {
      event.preventDefault();
      event.stopImmediatePropagation();
      return;
    }
    tapped = target.closest(windows);
    tappedAt = now;
  };
  addEventListener('click', listener, { capture: true });
}
