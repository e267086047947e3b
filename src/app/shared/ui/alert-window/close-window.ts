import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';

/**
 * Returns a function that closes the modal in which the calling component is shown, even if another modal has
 * opened above it. For a component outside a modal, it closes the top modal, if any.
 */
export function injectCloseWindow(): (data?: unknown) => Promise<void> {
  const own = inject(IonModalToken, { optional: true });
  const windows = inject(ModalController);
  return async data => {
    const target = own ?? (await windows.getTop());
    await target?.dismiss(data);
  };
}
