import { keepOnUserChange } from '../feedback/top-window';

/**
 * Options for the windows about updates. These windows may open while the first pages still load. Opening a
 * page must not close them, so only `closeLasting` can.
 */
export const persistentWindow = {
  backdropDismiss: false,
  canDismiss: false,
  htmlAttributes: { [keepOnUserChange]: '' },
};

export function closeLasting(window: HTMLIonModalElement | null): void {
  if (!window) return;
  window.canDismiss = true;
  void window.dismiss();
}
