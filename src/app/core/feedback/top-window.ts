/** Answers a step back in place of leaving the page. */
type Answer = () => unknown;

interface Taker {
  host: HTMLElement;
  isOpen: () => boolean;
  goBack: Answer;
}

const windowNames = ['ion-alert', 'ion-action-sheet', 'ion-loading', 'ion-modal', 'ion-popover'];
const openWindows = windowNames.map(name => `${name}:not(.overlay-hidden)`).join();
/** Marks a window that concerns the app, whoever uses it. */
export const ofNobody = 'data-of-nobody';

/** Marks the cover of a page that only waits for something to read: nobody has to stay for it. */
export const allowsBack = 'data-allows-back';

const takers = new Set<Taker>();

export const isWindowOpen = (): boolean => !!document.querySelector(openWindows);

/** Nothing of a user stays open for the next one, not even a window that insists on an answer. */
export function closeAllWindows(): void {
  for (const window of document.querySelectorAll<HTMLIonModalElement>(openWindows)) {
    if (window.hasAttribute(ofNobody)) continue;
    if ('canDismiss' in window) window.canDismiss = true;
    void window.dismiss();
  }
}

/** Lets a part of a page or window answer the way back while it is open and in front. The result ends that. */
export function onBackButton(taker: Taker): () => void {
  takers.add(taker);
  return () => takers.delete(taker);
}

/**
 * What a step back does before it may leave the page, for the phone's key and the browser's alike. Undefined when the
 * way is free. Toasts don't count: they ask for nothing.
 */
export function findBackHandler(): Answer | undefined {
  const top = [...document.querySelectorAll<HTMLElement>(`${openWindows}, dialog[open]`)]
    .filter(window => !window.hasAttribute(allowsBack))
    .at(-1);
  const isInFront = (host: HTMLElement) => (!top || top.contains(host)) && !host.closest('.ion-page-hidden');
  const taker = [...takers].filter(({ host, isOpen }) => isInFront(host) && isOpen()).at(-1);
  return taker?.goBack ?? (top && (() => close(top)));
}

/** A window that insists on an answer stays, as does one behind which something is under way. */
function close(window: HTMLElement): void {
  const { backdropDismiss, dismiss } = window as HTMLIonModalElement;
  if (backdropDismiss) return void dismiss.call(window, undefined, 'backdrop');
  const answers = window.querySelectorAll<HTMLElement>('.alert-button');
  if (answers.length === 1) answers[0].click();
}
