import { keepOnUserChange } from '../feedback/top-window';

/**
 * Options for the windows about updates. These windows may open while the first pages still load. Without the
 * options, opening a page would close them. Only `closeLasting` closes them.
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
