import { Injectable, inject } from '@angular/core';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { type Observable, defer } from 'rxjs';
import { PayMode } from '@app/core/constants';
import { onUserChange } from '@app/core/session/user-state';
import { CreditPayComponent } from './credit-pay/credit-pay.component';
import { PaymentPickerComponent } from './payment-picker/payment-picker.component';
import type { PayModalProps, PayModalResult } from './sheet-records';

type Sheet = Awaited<ReturnType<ModalController['create']>>;

/** Opens the pay sheet. Only one is open at a time: with two, the user could pay twice. */
@Injectable({ providedIn: 'root' })
export class PayModalService {
  private readonly modals = inject(ModalController);
  private sheet?: Sheet;
  private isOpening = false;

  constructor() {
    // After a sign-out or a change of identity, the next user must neither see nor pay the order.
    onUserChange(() => {
      if (!this.sheet?.isConnected) return;
      this.sheet.canDismiss = true;
      void this.sheet.dismiss();
    });
  }

  /** Opens the pay sheet on subscription, and emits its result when it closes. */
  showPayModal(props: PayModalProps): Observable<PayModalResult | undefined> {
    return defer(() => this.show(props));
  }

  private async show({ payMode, ...order }: PayModalProps): Promise<PayModalResult | undefined> {
    if (this.isOpening) return undefined;
    this.isOpening = true;
    let sheet: Sheet;
    try {
      if (!(await this.closeLast())) return undefined;
      const { getModalOptions } =
        payMode === PayMode.Personally ? PaymentPickerComponent : CreditPayComponent;
      this.sheet = sheet = await this.modals.create({ ...getModalOptions(), componentProps: order });
      await sheet.present();
    } finally {
      this.isOpening = false;
    }
    return (await sheet.onDidDismiss<PayModalResult>()).data;
  }

  /**
   * Closes a pay sheet that is still open. Returns false if it can't be closed, because a payment is running
   * in it.
   */
  private async closeLast(): Promise<boolean> {
    return !this.sheet?.isConnected || (await this.sheet.dismiss()) || !this.sheet.isConnected;
  }
}
