import { keepOnUserChange } from '../feedback/top-window';

/** For update windows, which open while the first pages load: navigating to a page must not close them. */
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
