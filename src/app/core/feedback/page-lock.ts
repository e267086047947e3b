import { isWindowOpen } from './top-window';

const kinds = ['Alert', 'ActionSheet', 'Loading', 'Modal', 'Popover'];

/**
 * Ionic locks the page under an overlay, and unlocks it with the last one. If two close at the same time,
 * each counts the other as still open, and the page would stay locked for screen readers and scrolling.
 */
export function unlockPageWithLastOverlay(): void {
  const unlock = () => {
    if (isWindowOpen()) return;
    document.querySelector('ion-app ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  // The overlay is removed from the page right after its event.
  for (const kind of kinds) document.addEventListener(`ion${kind}DidDismiss`, () => queueMicrotask(unlock));
}
