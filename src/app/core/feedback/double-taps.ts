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
/** A window that has just opened takes a tap, unless the finger only taps on where it was: nobody has read it yet. */
const openingMs = 500;
const fingerPx = 40;

/** For a question that isn't a window of the framework, as soon as it shows. */
export const tellOpening = (window: Element): boolean =>
  window.dispatchEvent(new Event(ownWindowOpens, { bubbles: true }));

/** When the finger tapped: a busy phone tells it later, as it does with the second tap while a window opens. */
function timeOf(tap: Event): number {
  const delay = new Event('now').timeStamp - tap.timeStamp;
  return performance.now() - delay;
}

/**
 * The first tap of a double tap may close or open a window. The second would hit what lies behind it, or answer a
 * question that nobody has read. Keys and calls of `click()` are no taps.
 */
export function swallowSecondTaps(): void {
  let tapped: Element | null = null;
  let tappedAt = -Infinity;
  let place = { x: -Infinity, y: -Infinity };
  // A window may open long after the tap that asked for it, just as an impatient user taps again.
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
      // An impatient finger goes on: its third tap is no answer either.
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
