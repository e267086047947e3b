type BackAction = () => unknown;

interface BackHandler {
  host: HTMLElement;
  isOpen: () => boolean;
  goBack: BackAction;
}

const windowNames = ['ion-alert', 'ion-action-sheet', 'ion-loading', 'ion-modal', 'ion-popover'];
const openWindows = windowNames.map(name => `${name}:not(.overlay-hidden)`).join();
/**
 * Attribute of a window that is about the app and not about the user, such as the offer of an update. It
 * stays open when another user signs in.
 */
export const keepOnUserChange = 'data-of-nobody';

/**
 * Attribute of loading overlays that don't block "back": the user can still leave the page while it loads.
 */
export const allowsBack = 'data-allows-back';

const handlers = new Set<BackHandler>();

export const isWindowOpen = (): boolean => !!document.querySelector(openWindows);

/**
 * Closes the open alerts and modals before the sign-in page opens, even those that require an answer. Only
 * windows with `keepOnUserChange` stay open, such as the offer of an update.
 */
export function closeAllWindows(): void {
  for (const window of document.querySelectorAll<HTMLIonModalElement>(openWindows)) {
    if (window.hasAttribute(keepOnUserChange)) continue;
    if ('canDismiss' in window) window.canDismiss = true;
    void window.dismiss();
  }
}

/**
 * Adds a handler that runs when the user goes back, for example to close a panel instead of leaving the page.
 * The handler runs only if its `isOpen` returns true and no alert or modal covers its element `host`. Returns
 * a function that removes the handler.
 */
export function onBackButton(handler: BackHandler): () => void {
  handlers.add(handler);
  return () => handlers.delete(handler);
}

/**
 * Returns what "back" has to do instead of leaving the page, on the phone and in the browser. Undefined if
 * the page may be left. Toasts are ignored.
 */
export function findBackHandler(): BackAction | undefined {
  const top = [...document.querySelectorAll<HTMLElement>(`${openWindows}, dialog[open]`)]
    .filter(window => !window.hasAttribute(allowsBack))
    .at(-1);
  const isInFront = (host: HTMLElement) => (!top || top.contains(host)) && !host.closest('.ion-page-hidden');
  const handler = [...handlers].filter(({ host, isOpen }) => isInFront(host) && isOpen()).at(-1);
  return handler?.goBack ?? (top && (() => close(top)));
}

/** Closes an alert or modal, unless the user has to choose between several buttons. */
function close(window: HTMLElement): void {
  const { backdropDismiss, dismiss } = window as HTMLIonModalElement;
  if (backdropDismiss) return void dismiss.call(window, undefined, 'backdrop');
  const answers = window.querySelectorAll<HTMLElement>('.alert-button');
  if (answers.length === 1) answers[0].click();
}
