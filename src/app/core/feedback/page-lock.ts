import { isWindowOpen } from './top-window';

const kinds = ['Alert', 'ActionSheet', 'Loading', 'Modal', 'Popover'];

/**
 * Unlocks the page for screen readers and scrolling when no overlay is open any more. Ionic fails to do so if
 * two overlays close at the same time, because each counts the other as still open.
 */
export function unlockPageWithLastOverlay(): void {
  const unlock = () => {
    if (isWindowOpen()) return;
    document.querySelector('ion-app ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  // Ionic removes the overlay from the page right after this event. Only then can `unlock` see that no
  // overlay is open any more.
  for (const kind of kinds) document.addEventListener(`ion${kind}DidDismiss`, () => queueMicrotask(unlock));
}
