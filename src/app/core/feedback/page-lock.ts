import { isWindowOpen } from './top-window';

const kinds = ['Alert', 'ActionSheet', 'Loading', 'Modal', 'Popover'];

/**
 * The framework locks the page under an overlay and opens it with the last one. Two that close at the same time
 * each take the other for the last, and the page would stay locked for screen readers and for scrolling.
 */
export function unlockPageWithLastOverlay(): void {
  const unlock = () => {
    if (isWindowOpen()) return;
    document.querySelector('ion-app ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  // The overlay leaves the page right behind its event.
  for (const kind of kinds) document.addEventListener(`ion${kind}DidDismiss`, () => queueMicrotask(unlock));
}
