/** Elements that get the focus when a page opens: its title, or else its main content. */
const beginnings = ['h1, [role=heading][aria-level="1"]', 'main, [role=main]'];

/** Text fields don't get the focus back when the user returns: the phone's keyboard would open. */
const textFields = 'input:not([type=checkbox], [type=radio]), textarea';

const outletOf = (element: Element) => element.closest('ion-router-outlet');

/**
 * Moves the focus to the title of a new page, so that screen readers announce it. When the user returns to a
 * page, its last focused element gets the focus back. With Ionic's own setting for this,
 * `focusManagerPriority`, the Tab key can't reach that element any more.
 */
export function moveFocusWithPages(): void {
  const places = new WeakMap<Element, HTMLElement>();
  // These events don't bubble, so listen in the capture phase.
  const listen = (name: string, handle: (page: Element) => void) =>
    addEventListener(name, ({ target }) => handle(target as Element), { capture: true });

  listen('ionViewWillLeave', page => {
    const focused = document.activeElement as HTMLElement;
    if (page.contains(focused) && !focused.matches(textFields)) places.set(page, focused);
    else places.delete(page);
  });
  listen('ionViewDidEnter', page => {
    const focused = document.activeElement;
    // Keep the focus if it is already on a field of the page, in an alert or modal, or on the tapped tab.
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
