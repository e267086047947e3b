/*
 * Shows an `AlertWindowComponent` as a modal and turns its life into an observable: create,
 * present, then wait for the dismissal, whose detail is the one value emitted. Each subscription
 * runs this sequence anew, so subscribing twice opens two dialogs.
 */
import { Injectable, inject } from '@angular/core';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import type { OverlayEventDetail } from '@ionic/core';
import { Observable, defer } from 'rxjs';
import { ModalAnimations } from '@app/core/feedback/modal-animations';
import { AlertWindowComponent, AlertWindowOptions } from './alert-window.component';

@Injectable({ providedIn: 'root' })
export class AlertWindowService {
  private readonly windows = inject(ModalController);

  /** Opens the dialog when subscribed, and emits after it has closed. */
  alert(options: AlertWindowOptions): Observable<OverlayEventDetail> {
    return defer(async () => {
      // `options` is spread after the defaults, so a key that the caller passes wins even if its
      // value is undefined. For example, `buttons: []` gives a dialog without buttons.
      const modal = await this.windows.create({
        component: AlertWindowComponent,
        componentProps: {
          options: {
            iconPath: 'assets/icon/flight/alert-icon.svg',
            buttons: [{ title: '知道了' }],
            ...options,
          },
        },
        enterAnimation: ModalAnimations.scaleUpEnter,
        leaveAnimation: ModalAnimations.scaleUpLeave,
        htmlAttributes: { 'aria-label': options.title ?? '提示' },
      });
      await modal.present();
      return modal.onDidDismiss();
    });
  }
}
