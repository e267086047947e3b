/*
 * Shows the outcome of a payment or refund and hands nearly all behaviour to a
 * `PayResultPageState`. The page supplies that object with the order query, the polling interval
 * and the texts for a status. The constructor then starts one of two paths, depending on `mode`.
 * The back button and the card's order button both lead to the order.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { PayResultPageState } from '@app/booking/pay-result-page-state';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import { payableOf } from '../../orders/order-detail/order-rules';
import { intHotelOutcome, refundMode } from './int-hotel-outcome';

/** The result page of a payment or a refund request; `mode` in the URL says which. */
@Component({
  selector: 'app-int-hotel-pay-result',
  imports: [CustomBackButtonComponent, IonContent, OutcomeCardComponent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="state.title()">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="state.showOrder()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="state.outcome()" (home)="state.goHome()" (order)="state.showOrder()">
        @if (serviceNumber(); as number) {
          <p>
            客服电话:<a class="mvr-nowrap" [href]="'tel:' + number">{{ number }}</a>
          </p>
        }
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeLeaveService, PaymentWaitService],
})
export class IntHotelPayResultPage {
  /**
   * Undefined until the number has arrived, so the template leaves out the phone line until then.
   */
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  private readonly orders = inject(IntHotelOrderQueryHttpService);
  /**
   * Field initialisers run before the constructor body, which relies on this object being ready.
   */
  protected readonly state = new PayResultPageState({
    bizType: 'IntHotel',
    detailPath: 'inthotel-detail',
    pollIntervalMs: 1000,
    waitingText: intHotelOutcome(PaymentResultStatus.POLLING).message,
    // `payableOf` converts the order detail into the form that the shared state works with.
    // `options` must be passed on, as they come from the state and apply to this request.
    getOrder: (orderId, options) =>
      this.orders.getDetail(orderId, undefined, undefined, options).pipe(map(payableOf)),
    // The mode becomes the prefix of the text: SUCCESS with "支付" gives "支付成功", while an unknown
    // mode gives just "成功".
    outcomeOf: (status, { mode }) => intHotelOutcome(status, mode),
  });

  /**
   * A refund request is only reported as accepted, and its order isn't followed. Any other mode,
   * also a missing one, counts as a payment. The URL is read once, so a later change of `mode` has
   * no effect on this instance.
   */
  constructor() {
    if (inject(ActivatedRoute).snapshot.queryParams['mode'] === refundMode) this.state.showRequestAccepted();
    else void this.state.follow();
  }

  /**
   * The result has the form that Angular expects of a route guard: true lets the navigation pass,
   * false stops it and a `UrlTree` redirects it.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.state.leaveConfirm();
  }
}
