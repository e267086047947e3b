const windows =
  'ion-alert, ion-action-sheet, ion-modal, ion-popover, app-slide-cover, .mvr-overlay, [role=dialog], [role=alertdialog]';
const ownWindowOpens = 'mvrWindowOpens';
const openings = [
  'ionAlertWillPresent',
  'ionActionSheetWillPresent',
  'ionModalWillPresent',
  'ionPopoverWillPresent',
  ownWindowOpens,
];
const doubleTapMs = 400;
/**
 * For this many milliseconds after a window has opened, a second tap at the same place is ignored: the user
 * can't have read the window yet.
 */
const openingMs = 500;
const fingerPx = 40;

/**
 * Tells `ignoreDoubleTaps` that a question has opened that isn't an Ionic window. Otherwise a double tap
 * could answer it.
 */
export const notifyWindowOpening = (window: Element): boolean =>
  window.dispatchEvent(new Event(ownWindowOpens, { bubbles: true }));

/** Time at which the finger touched the screen. A busy phone delivers the tap event later. */
function timeOf(tap: Event): number {
  const delay = new Event('now').timeStamp - tap.timeStamp;
  return performance.now() - delay;
}

/**
 * Ignores the second tap of a double tap if the first one has closed or opened a window: it would hit the
 * page behind, or answer a question that the user hasn't read. Keys and calls of `click()` still work.
 */
export function ignoreDoubleTaps(): void {
  let tapped: Element | null = null;
  let tappedAt = -Infinity;
  let place = { x: -Infinity, y: -Infinity };
  // The window that opened last, and the time. It may open long after the tap that requested it, just when an
  // impatient user taps again.
  let opened: Element | undefined;
  let openedAt = -Infinity;
  for (const opening of openings) {
    addEventListener(opening, event => {
      opened = event.target as Element;
      openedAt = performance.now();
    });
  }
  const listener = (event: MouseEvent) => {
    if (!event.detail) return;
    const target = event.target as Element;
    const window = target.closest(windows);
    const now = timeOf(event);
    const { clientX: x, clientY: y } = event;
    const isSamePlace = Math.hypot(x - place.x, y - place.y) < fingerPx;
    const isElsewhere = window !== tapped && now - tappedAt < doubleTapMs;
    const isUnread = opened?.contains(target) && now - openedAt < openingMs;
    if (isSamePlace && (isElsewhere || isUnread)) {
      // Restart the time: a third quick tap is ignored, too.
      tappedAt = now;
      event.preventDefault();
      event.stopImmediatePropagation();
      return;
    }
    tapped = window;
    tappedAt = now;
    place = { x, y };
  };
  addEventListener('click', listener, { capture: true });
}
