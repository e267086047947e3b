const doubleTapMs = 500;
const fingerPx = 40;

/**
 * Call this with the tap that removes a row without a question. The next row moves to the same place at once, and
 * a second tap would remove it, too. Ignores further taps at this place until half a second has passed without
 * one. Keys and calls of `click()` still work.
 */
export function ignoreTapsAfterRemoval(removal: Event): void {
  const { clientX, clientY, detail } = removal as MouseEvent;
  if (!detail) return;
  let tappedAt = performance.now();
  const listener = (tap: MouseEvent) => {
    if (!tap.detail) return;
    const now = performance.now();
    const isSamePlace = Math.hypot(tap.clientX - clientX, tap.clientY - clientY) < fingerPx;
    if (!isSamePlace || now - tappedAt >= doubleTapMs) {
      removeEventListener('click', listener, { capture: true });
      return;
    }
    tappedAt = now;
    tap.preventDefault();
    tap.stopImmediatePropagation();
  };
  addEventListener('click', listener, { capture: true });
}
