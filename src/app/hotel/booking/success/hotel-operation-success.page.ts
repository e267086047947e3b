/*
 * Shows how an operation on a hotel order ended, based on the `type` and `orderId` in the URL. The
 * signal `outcome` drives the page: the title, the notice and the next steps are derived from it.
 * A cancellation or refund keeps its first outcome. A payment that can't be shown as a success at
 * once is looked up on the server, and the result replaces the outcome.
 */
import { Component, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { RouterService } from '@app/core/navigation/router.service';
import { type Outcome, unconfirmed, unknownOutcome } from '@app/payment/outcome/outcome';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { payableOf } from '../../orders/order-detail/order-rules';
import { OrderNextStepsComponent } from './order-next-steps.component';

/**
 * The keys must equal the `type` in the URL exactly, because the page looks up its text with that
 * value.
 */
const tipDescs = new Map<string, string>([
  [HotelOrderActionText.cancel, '提交成功'],
  [HotelOrderActionText.refund, '提交成功'],
  [HotelOrderActionText.pay, '支付成功'],
]);

/** The result page after a credit payment, a cancellation or a refund request. */
@Component({
  selector: 'app-hotel-operation-success',
  imports: [
    CustomBackButtonComponent,
    IonContent,
    OrderNextStepsComponent,
    OutcomeCardComponent,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="title()">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="outcome()" (home)="goToHomePage()" (order)="goToOrderDetail()">
        <app-order-next-steps [paidOrder]="isPaid() ? orderId : undefined" [notice]="notice()" />
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeLeaveService, PaymentWaitService],
})
export class HotelOperationSuccessPage {
  private readonly router = inject(RouterService);
  private readonly centre = inject(OrderCentreService);
  private readonly pageLeave = inject(OutcomeLeaveService);
  private readonly payments = inject(PaymentWaitService);
  private readonly orders = inject(HotelOrderQueryHttpService);
  private readonly home = toSignal(this.centre.home$);
  /**
   * The snapshot is read once, so later changes of the query parameters have no effect on this
   * page. The fields below depend on it and must come after it.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  protected readonly orderId: string = this.params['orderId'] ?? '';

  private readonly type: string = this.params['type'];
  private readonly message = tipDescs.get(this.type);
  /**
   * `isDone` compares the outcome with this very object, so a copy with the same content would not
   * count as a success.
   */
  private readonly success: Outcome = { message: this.message ?? '', img: 'success' };
  private readonly isPayment = this.type === HotelOrderActionText.pay;
  /**
   * Shows a success only if the app itself has opened this page, and if `tipDescs` has a text for the `type`
   * in the URL. Otherwise a user could get the success page by typing its URL.
   */
  protected readonly outcome = signal(
    this.message && this.pageLeave.isOpenedByApp ? this.success : unknownOutcome,
  );
  /**
   * The `type` comes from the URL, so it isn't used as the title while the outcome is unknown.
   */
  protected readonly title = computed(() => (this.outcome() === unknownOutcome ? '订单结果' : this.type));
  private readonly isDone = computed(() => this.outcome() === this.success);
  protected readonly notice = computed(() =>
    this.isDone() ? '申请已提交成功，请留意邮件短信通知' : undefined,
  );
  /**
   * The template passes the order id on only if this is true, so a cancelled order never causes a
   * request for next steps.
   */
  protected readonly isPaid = computed(() => this.isPayment && this.isDone());

  constructor() {
    // Must be injected here, because the callback of the effect runs outside the injection
    // context.
    const unconfirmedOrders = inject(UnconfirmedOrdersService);
    // An effect is needed because a payment may become a success only later, when `confirm` has
    // finished.
    effect(() => this.isPaid() && unconfirmedOrders.markKnown(this.orderId));
    // This happens, for example, when a payment URL is opened without the app having led there.
    if (this.isPayment && !this.isDone()) void this.confirm();
  }

  leaveConfirm(): boolean | UrlTree {
    // Until `home$` has emitted, `home` is undefined and the root path takes its place.
    return this.pageLeave.leaveConfirm(this.home() ?? '/');
  }

  protected goToHomePage(): void {
    // Comes before the navigation, because the guard of the route runs as part of it.
    this.pageLeave.allowLeave();
    void this.router.backToHome();
  }

  protected async goToOrderDetail(): Promise<void> {
    this.pageLeave.allowLeave();
    // After a payment, the order centre opens the order itself. For other types it only supplies
    // the URL, which goes to `backToOrder`.
    if (this.isPayment) await this.centre.openOrder('hotel-detail', this.orderId);
    else await this.router.backToOrder(await this.centre.urlOf('hotel-detail', this.orderId));
  }

  private async confirm(): Promise<void> {
    // Replaces the unknown outcome before the request starts, so the page doesn't show a final
    // result while the answer is pending.
    this.outcome.set(unconfirmed);
    const order$ = this.orders
      .getDetail(this.orderId, undefined, undefined, skipErrorPopup('all'))
      .pipe(map(payableOf));
    // Setting `success` also updates the title, the notice and `isPaid`, which in turn triggers
    // the effect in the constructor.
    this.outcome.set((await this.payments.isPaid(order$)) ? this.success : unknownOutcome);
  }
}
