const windows =
  'ion-alert, ion-action-sheet, ion-modal, ion-popover, app-slide-cover, .mvr-overlay, [role=dialog], [role=alertdialog]';
const ownWindowOpens = 'mvrWindowOpens';
const overlays = ['Alert', 'ActionSheet', 'Modal', 'Popover'];
const doubleTapMs = 400;
/**
 * For this many milliseconds after an alert or modal has slid in, a second tap at the same place is ignored.
 * Users who wait for a response tap about once a second, and have not read the text yet.
 */
const readingMs = 1000;
/** The same for the buttons at the foot of a page, after the page has slid in. */
const footMs = 500;
/**
 * For this many milliseconds after a button has appeared, it takes no taps: they were meant for what was at its
 * place before. The longer time holds at the place of the last tap.
 */
const appearingMs = { anywhere: 300, lastPlace: footMs };
const fingerPx = 40;

const appearedAt = new WeakMap<Element, number>();

/** Call this when a button or row is created, so that it takes no taps that were meant for something else. */
export const notifyAppearance = (button: Element): unknown => appearedAt.set(button, performance.now());

/** When the button appeared that contains this element. */
function appearanceOf(element: Element | null): number {
  for (; element; element = element.parentElement) {
    const time = appearedAt.get(element);
    if (time !== undefined) return time;
  }
  return -Infinity;
}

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
export function timeOfTap(tap: Event): number {
  const delay = new Event('now').timeStamp - tap.timeStamp;
  return performance.now() - delay;
}

/**
 * Ignores taps on what the user can't have seen yet. A second tap at the same place is ignored if
 *
 * - the first one has just closed or opened an alert or modal;
 * - an alert or modal has just opened. If it opened slowly, an impatient user taps the page again just as it
 *   appears, and would press one of its buttons;
 * - the next page has just opened, with a button at its foot where the first page had one.
 *
 * Buttons that have just appeared ignore all taps.
 *
 * Keys and calls of `click()` still work.
 */
export function ignoreDoubleTaps(): void {
  let tapped: Element | null = null;
  let tappedAt = -Infinity;
  let place = { x: -Infinity, y: -Infinity };
  // The alert or modal, and the page, that opened last. The second tap counts again after these times.
  let opened = { window: undefined as Element | undefined, readAt: -Infinity };
  let entered = { page: undefined as Element | undefined, readAt: -Infinity };
  const onWindow = (event: string, readingTime: number) =>
    addEventListener(event, ({ target }) => {
      opened = { window: target as Element, readAt: performance.now() + readingTime };
    });
  // Events of pages don't bubble, so listen in the capture phase.
  const onPage = (event: string, readingTime: number) =>
    addEventListener(
      event,
      ({ target }) => (entered = { page: target as Element, readAt: performance.now() + readingTime }),
      { capture: true },
    );
  for (const overlay of overlays) {
    onWindow(`ion${overlay}WillPresent`, Infinity);
    onWindow(`ion${overlay}DidPresent`, readingMs);
  }
  onWindow(ownWindowOpens, readingMs);
  onPage('ionViewWillEnter', Infinity);
  onPage('ionViewDidEnter', footMs);
  const listener = (event: MouseEvent) => {
    if (!event.detail) return;
    const target = event.target as Element;
    const window = target.closest(windows);
    const now = timeOfTap(event);
    const { clientX: x, clientY: y } = event;
    const isSamePlace = Math.hypot(x - place.x, y - place.y) < fingerPx;
    const isElsewhere = window !== tapped && now - tappedAt < doubleTapMs;
    const isUnread = opened.window?.contains(target) && now < opened.readAt;
    const isNewFoot = entered.page?.contains(target.closest('ion-footer')) && now < entered.readAt;
    const isNewButton = now < appearanceOf(target) + appearingMs[isSamePlace ? 'lastPlace' : 'anywhere'];
    if (isNewButton || (isSamePlace && (isElsewhere || isUnread || isNewFoot))) {
      // Restart the time: a third quick tap is ignored, too.
      tappedAt = now;
      place = { x, y };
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
