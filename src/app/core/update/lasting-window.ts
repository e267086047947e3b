import { keepOnUserChange } from '../feedback/top-window';

/**
 * Options for the windows about updates, which only the app itself can close. They open while the first pages
 * load, and opening a page would close any other window.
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
