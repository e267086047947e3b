import { ofNobody } from '../feedback/top-window';

/** An update is found while the first pages open, and each of them closes the window on top if it can. */
export const lasting = { backdropDismiss: false, canDismiss: false, htmlAttributes: { [ofNobody]: '' } };

export function closeLasting(window: HTMLIonModalElement | null): void {
  if (!window) return;
  window.canDismiss = true;
  void window.dismiss();
}
