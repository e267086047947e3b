import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';

/**
 * Closes the window that the calling component is shown in, not just the one on top: an action may have
 * opened another. A component that stands in a page closes the top window, if there is one.
 */
export function injectCloseWindow(): (data?: unknown) => Promise<void> {
  const own = inject(IonModalToken, { optional: true });
  const windows = inject(ModalController);
  return async data => {
    const target = own ?? (await windows.getTop());
    await target?.dismiss(data);
  };
}
