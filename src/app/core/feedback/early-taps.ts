/** Two taps are in the same window if their closest element of these is the same. */
const windows =
  'ion-alert, ion-action-sheet, ion-modal, ion-popover, app-slide-cover, .mvr-overlay, [role=dialog], [role=alertdialog]';
/** They may ask for something that can't be undone, so users get more time to read them. */
const questions = 'ion-alert, ion-modal, [role=alertdialog]';
const overlays = ['Alert', 'ActionSheet', 'Modal', 'Popover'];

/** For this many milliseconds, something new takes no taps. */
const unseenMs = 300;
/** At the place of the last tap, something new takes none for this many milliseconds after it has stood still. */
const unreadMs = { question: 1000, other: 500 };
/** If no event reports that something stands still, taps count after this time. */
const slidingMs = 1000;
/** For this many milliseconds after a tap, its place takes taps only in the same window. */
const doubleTapMs = 500;
/** Taps that are less than this many px apart are at the same place. */
const fingerPx = 40;

/** From when on new elements take taps: anywhere, and at the place of the last tap. */
const newElements = new WeakMap<EventTarget, { seenAt: number; readAt: number }>();

const readAtOf = (element: Element): number =>
  performance.now() + unreadMs[element.matches(questions) ? 'question' : 'other'];

/**
 * Call this when a button or dialog appears, or when the rows of a list have moved. For so many milliseconds, the
 * element takes no taps: they were meant for what was at its place before.
 */
export function notifyAppearance(element: Element, milliseconds = unseenMs): void {
  newElements.set(element, { seenAt: performance.now() + milliseconds, readAt: readAtOf(element) });
}

function slideIn(element: Element): void {
  const now = performance.now();
  newElements.set(element, { seenAt: now + unseenMs, readAt: now + slidingMs });
}

function standStill(element: Element): void {
  const entry = newElements.get(element);
  if (entry) entry.readAt = readAtOf(element);
}

/** Whether the element is on a page that the user is leaving, while the next page is still being prepared. */
function isOnOldPage(element: Element): boolean {
  const nextPages = document.querySelectorAll('ion-router-outlet > .ion-page-invisible');
  return [...nextPages].some(page => page.parentElement!.contains(element));
}

/**
 * Returns the time at which the user tapped. On a busy phone, the event arrives later than that. The clock of
 * time stamps may be another one, as in unit tests, so only the delay comes from them, and at most a second.
 */
function timeOf(tap: Event): number {
  const delay = new Event('now').timeStamp - tap.timeStamp;
  return performance.now() - Math.min(Math.max(delay, 0), 1000);
}

/**
 * Ignores taps that come too early: the user can't have seen yet what they would hit.
 *
 * - Something new takes no taps at first. New are windows, buttons, the feet of pages, and lists whose rows have
 *   moved.
 * - At the place of the last tap, it takes none until it has stood still for a while. Users who wait for a
 *   response tap the same place again, just as the button of the next step appears there.
 * - After a tap, its place takes taps only in the same window. So a double tap that closes a window doesn't hit
 *   the page below.
 * - While the next page is being prepared, the old one takes no taps: the loading overlay has already closed, and
 *   a second tap would send the form again. Ionic blocks taps only once the pages move.
 *
 * Once a tap has counted in something, it is no longer new. After an ignored tap, its place is that of the last tap,
 * too: an impatient user taps there again. But its time doesn't matter, so a user who taps again and again gets
 * through. Keys and calls of `click()` always count.
 *
 * Returns a function that removes the listeners. Tests need it, because several test files share a window.
 */
export function ignoreEarlyTaps(): () => void {
  const listening = new AbortController();
  // Events of pages don't bubble, so listen in the capture phase.
  const options = { capture: true, signal: listening.signal };
  const on = (event: string, handle: (element: Element) => void) =>
    addEventListener(event, ({ target }) => handle(target as Element), options);
  for (const overlay of overlays) {
    on(`ion${overlay}WillPresent`, slideIn);
    on(`ion${overlay}DidPresent`, standStill);
  }
  const pages = new WeakSet<EventTarget>();
  on('ionViewWillEnter', page => {
    // Ionic also sends this event to the content of modals and popovers. It would replace the time that the
    // content has set with `notifyAppearance`.
    if (page.parentElement?.matches('ion-modal, ion-popover')) return;
    pages.add(page);
    slideIn(page);
  });
  on('ionViewDidEnter', standStill);

  /** The last tap that counted. If later ones were ignored, `x` and `y` are the place of the latest of them. */
  let counted = { x: -Infinity, y: -Infinity, time: -Infinity, window: null as Element | null };
  const listener = (tap: MouseEvent) => {
    if (!tap.detail) return;
    const { clientX: x, clientY: y } = tap;
    const time = timeOf(tap);
    const window = (tap.target as Element).closest(windows);
    const isLastPlace = Math.hypot(x - counted.x, y - counted.y) < fingerPx;
    const isInFoot = !!(tap.target as Element).closest('ion-footer');
    const isNew = (element: EventTarget) => {
      // Of a page, only the foot is new: two quick taps on "back" go back twice. Many pages draw their foot late,
      // so ask here whether the tap is in it.
      if (pages.has(element) && !isInFoot) return false;
      const { seenAt, readAt } = newElements.get(element) ?? { seenAt: 0, readAt: 0 };
      return time < seenAt || (isLastPlace && time < readAt);
    };
    const isDoubleTap = isLastPlace && window !== counted.window && time < counted.time + doubleTapMs;
    const hit = tap.composedPath();
    if (isDoubleTap || hit.some(isNew) || isOnOldPage(tap.target as Element)) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
      counted = { ...counted, x, y };
    } else {
      hit.forEach(element => newElements.delete(element));
      counted = { x, y, time, window };
    }
  };
  addEventListener('click', listener, options);
  return () => listening.abort();
}
