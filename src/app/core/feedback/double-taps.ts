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
 * For this many milliseconds after an alert or modal has opened, a second tap at the same place is ignored:
 * the user can't have read the text yet.
 */
const openingMs = 500;
const fingerPx = 40;

/**
 * Call this when a dialog opens that is not an Ionic component. Otherwise a double tap could press a button
 * of the dialog before the user has read it.
 */
export const notifyWindowOpening = (window: Element): boolean =>
  window.dispatchEvent(new Event(ownWindowOpens, { bubbles: true }));

/**
 * Returns the time at which the user tapped. On a busy phone, the event arrives later than that. In a
 * browser, `tap.timeStamp` is the same time. But unit tests replace `performance.now()`, which doesn't change
 * the time stamps of events.
 */
function timeOf(tap: Event): number {
  const delay = new Event('now').timeStamp - tap.timeStamp;
  return performance.now() - delay;
}

/**
 * Ignores the second tap of a double tap if the first one has closed or opened an alert or modal. The second
 * tap would hit the page behind, or answer a question that the user hasn't read. Keys and calls of `click()`
 * still work.
 */
export function ignoreDoubleTaps(): void {
  let tapped: Element | null = null;
  let tappedAt = -Infinity;
  let place = { x: -Infinity, y: -Infinity };
  // The alert or modal that opened last, and the time. If it opened slowly, an impatient user may tap the
  // page again just as it appears. Such a tap would press a button of the alert, so it is ignored.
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
