/*
 * Shows the outcome of a hotel payment and lets the user go on to the order or the home page.
 * `PayResultPageState` holds the state: the page gives it the order query, starts it on creation,
 * renders its signals and passes clicks back to it. The next steps get the order id only after a
 * success, so they look up no audit tips before that.
 */
import { Component, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { PayResultPageState } from '@app/booking/pay-result-page-state';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { payableOf } from '../../orders/order-detail/order-rules';
import { OrderNextStepsComponent } from '../success/order-next-steps.component';

/** The result page after the user has paid an order. The payment may still be pending. */
@Component({
  selector: 'app-hotel-pay-result',
  imports: [
    CustomBackButtonComponent,
    IonContent,
    OrderNextStepsComponent,
    OutcomeCardComponent,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="state.title()">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="state.showOrder()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="state.outcome()" (home)="state.goHome()" (order)="state.showOrder()">
        <app-order-next-steps [paidOrder]="state.isSuccess() ? state.orderId : undefined" />
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeLeaveService, PaymentWaitService],
})
export class HotelPayResultPage {
  private readonly orders = inject(HotelOrderQueryHttpService);
  protected readonly state = new PayResultPageState({
    bizType: 'Hotel',
    detailPath: 'hotel-detail',
    pollIntervalMs: 3000,
    // Passes `options` on unchanged, so the caller decides how the request behaves.
    getOrder: (orderId, options) =>
      this.orders.getDetail(orderId, undefined, undefined, options).pipe(map(payableOf)),
  });

  constructor() {
    // A constructor can't wait for a promise. The template follows the signals of `state` instead.
    void this.state.follow();
  }

  /**
   * The result has a form that Angular accepts from a `canDeactivate` guard: true leaves, false
   * stays and a `UrlTree` redirects.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.state.leaveConfirm();
  }
}
