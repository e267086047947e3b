/** What names a page, else where its content begins. */
const beginnings = ['h1, [role=heading][aria-level="1"]', 'main, [role=main]'];

/** Who comes back to one hasn't asked for the phone's keyboard. */
const textFields = 'input:not([type=checkbox], [type=radio]), textarea';

const outletOf = (element: Element) => element.closest('ion-router-outlet');

/**
 * Lets who can't see the screen hear that a page has opened, and finds the way back to where they were. The framework's
 * own setting takes what had the focus out of the order of the tab key, and scrolls to it.
 */
export function moveFocusWithPages(): void {
  const places = new WeakMap<Element, HTMLElement>();
  // These events don't rise, so they are caught on their way down.
  const listen = (name: string, handle: (page: Element) => void) =>
    addEventListener(name, ({ target }) => handle(target as Element), { capture: true });

  listen('ionViewWillLeave', page => {
    const focused = document.activeElement as HTMLElement;
    if (page.contains(focused) && !focused.matches(textFields)) places.set(page, focused);
    else places.delete(page);
  });
  listen('ionViewDidEnter', page => {
    const focused = document.activeElement;
    // A field that the page has chosen, a window above it, or the tab that was tapped.
    const isElsewhere = !!focused && focused !== document.body && outletOf(focused) !== outletOf(page);
    if (isElsewhere || page.contains(focused)) return;
    const place = places.get(page);
    place?.focus({ preventScroll: true });
    if (place && document.activeElement === place) return;
    const start = beginnings.map(selector => page.querySelector<HTMLElement>(selector)).find(Boolean);
    if (!start) return;
    start.tabIndex = -1;
    start.focus({ preventScroll: true });
  });
}
