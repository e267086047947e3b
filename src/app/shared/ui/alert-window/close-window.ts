import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';

/**
 * Closes the window that contains the calling component, not the top one: an action may have opened another.
 * A component inside a page closes the top window, if there is one.
 */
export function injectCloseWindow(): (data?: unknown) => Promise<void> {
  const own = inject(IonModalToken, { optional: true });
  const windows = inject(ModalController);
  return async data => {
    const target = own ?? (await windows.getTop());
    await target?.dismiss(data);
  };
}
