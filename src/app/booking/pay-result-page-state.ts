import { computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params, type UrlTree } from '@angular/router';
import { type Observable, firstValueFrom } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { RefreshService } from '@app/core/common/refresh.service';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { AlertService } from '@app/core/feedback/alert.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { RouterService } from '@app/core/navigation/router.service';
import {
  type Outcome,
  isRunning,
  knownPaymentStatus,
  paymentOutcome,
  unconfirmed,
  unknownOutcome,
} from '@app/payment/outcome/outcome';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import type { PaymentState } from '@app/payment/pay-result';
import { OrderCentreService } from './order-centre.service';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

const { BUSY, ERROR, POLLING, SUCCESS } = PaymentResultStatus;

/** The parts of a payment result page that differ between the products. */
export interface PayResultRules {
  bizType: ProductType;
  /** The page name in the URL of an order's detail page: "hotel-detail" for hotels. */
  detailPath: string;
  pollIntervalMs: number;
  getOrder: (orderId: string, options: RequestOptions) => Observable<PaymentState>;
  waitingText?: string;
  outcomeOf?: (status: PaymentResultStatus, params: Params) => Outcome;
}

/**
 * State of a page that shows a payment result. The page's URL holds the order id and the status that the pay
 * sheet returned.
 *
 * Must be created in an injection context, in a page that provides `OutcomeLeaveService` and
 * `PaymentWaitService`.
 */
export class PayResultPageState {
  private readonly logger = getLogger('PayResultPageState');
  private readonly payments = inject(PaymentWaitService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly centre = inject(OrderCentreService);
  private readonly pageLeave = inject(OutcomeLeaveService);
  private readonly refresh = inject(RefreshService);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  private readonly centreUrl = toSignal(this.centre.url$);
  readonly orderId: string = this.params['orderId'] ?? '';

  /** Starts as "unconfirmed": a failed payment must not look paid, not even for a moment. */
  readonly outcome = signal(unconfirmed);
  readonly isSuccess = signal(false);
  readonly title = computed(() => this.outcome().title || this.outcome().message || '订单结果');

  constructor(private readonly rules: PayResultRules) {}

  /**
   * Shows on a result page that the gateway has accepted a refund or another request. If the user opened the
   * page by a link, shows the result as unknown: perhaps no request was ever sent.
   */
  showRequestAccepted(): void {
    if (this.pageLeave.isOpenedByApp) this.show(SUCCESS);
    else this.outcome.set(unknownOutcome);
  }

  /** Polls the payment until it has succeeded or failed, and shows the result. */
  async follow(): Promise<void> {
    const urlStatus = knownPaymentStatus(this.params['status']);
    if (urlStatus && isRunning(urlStatus) && this.pageLeave.isOpenedByApp) this.show(urlStatus);
    const status = await this.finalStatusOf(urlStatus ?? ERROR);
    // The order lists still show the order as unpaid.
    this.refresh.refresh();
    // There is no status if the user left the page while the app was still polling the payment.
    if (!status) return;
    if (status === SUCCESS || (urlStatus && urlStatus !== SUCCESS)) this.show(status);
    // The order isn't paid, but nothing shows that a payment has failed.
    else this.outcome.set(unknownOutcome);
    if (status === BUSY && isRunning(urlStatus)) {
      const { message } = paymentOutcome(BUSY);
      this.logger.warn('超时', message);
      await this.alert.showAlertWithSingleButton({ message });
    }
  }

  /** Called by the leave guard. "Back" opens the order, not the form that placed it. */
  leaveConfirm(): boolean | UrlTree {
    const centre = this.centreUrl();
    return this.pageLeave.leaveConfirm(centre ? `${centre}/${this.rules.detailPath}/${this.orderId}` : '/');
  }

  goHome(): void {
    this.pageLeave.allowLeave();
    void this.router.backToHome();
  }

  async showOrder(): Promise<void> {
    this.pageLeave.allowLeave();
    if (isTrue(this.params['isFromDetailPage']))
      await this.router.backToPath(this.rules.detailPath, this.orderId);
    else await this.centre.openOrder(this.rules.detailPath, this.orderId);
  }

  private show(status: PaymentResultStatus): void {
    this.unconfirmedOrders.savePaymentStatus(this.orderId, status);
    this.isSuccess.set(status === SUCCESS);
    this.outcome.set((this.rules.outcomeOf ?? paymentOutcome)(status, this.params));
  }

  private async finalStatusOf(urlStatus: PaymentResultStatus): Promise<PaymentResultStatus | undefined> {
    const { orderId } = this;
    const { pollIntervalMs, bizType, getOrder, waitingText } = this.rules;
    const order$ = getOrder(orderId, skipErrorPopup('all'));
    if (urlStatus === SUCCESS) {
      return this.pageLeave.isOpenedByApp || (await this.payments.isPaid(order$)) ? urlStatus : ERROR;
    }
    if (!isRunning(urlStatus)) return firstValueFrom(this.payments.successIfPaid(urlStatus, order$));
    const transactionId: string | undefined = this.params['transactionId'];
    const message = urlStatus === POLLING && this.pageLeave.isOpenedByApp ? waitingText : unconfirmed.message;
    const result = await this.payments.wait({
      bizType,
      orderId,
      transactionId,
      order$,
      pollIntervalMs,
      limitMs: 60_000,
      message,
      endsLater: ({ status }) => {
        this.refresh.refresh();
        void this.alert.dismiss();
        this.show(status);
      },
    });
    return result?.status;
  }
}
