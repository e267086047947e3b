import { Injectable, computed, inject, signal } from '@angular/core';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import type { Observable } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { PaymentResultStatus } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { unconfirmed } from '@app/payment/outcome/outcome';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { TrainPagesService } from '../../orders/train-pages.service';
import {
  type TrainOperationSuccessParams,
  knownOperation,
  knownStatus,
  outcomeTitle,
  trainOutcome,
} from './train-outcome';

const askEvery = 1000;
const giveUpAfter = 60_000;

/** One visit of the outcome page; it follows a payment that is not settled yet. */
@Injectable() // provided by the page
export class TrainOperationSuccessService {
  private readonly logger = getLogger('TrainOperationSuccessPage');
  private readonly orders = inject(TrainOrderQueryHttpService);
  private readonly payments = inject(PaymentWaitService);
  private readonly refresh = inject(RefreshService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly pages = inject(TrainPagesService);
  private readonly visit = inject(OutcomeVisitService);

  private readonly params = inject(ActivatedRoute).snapshot
    .queryParams as Partial<TrainOperationSuccessParams>;
  private readonly orderId = String(this.params.orderId ?? '');
  private readonly operation = knownOperation(this.params.operation);
  private readonly status = signal(this.operation && knownStatus(this.params.status));

  /** Nothing is known yet but what a link claims. */
  private readonly isAsking = signal(
    this.status() === PaymentResultStatus.POLLING && !this.visit.isOpenedByApp,
  );

  readonly outcome = computed(() => (this.isAsking() ? unconfirmed : trainOutcome(this.status())));
  readonly title = computed(() => outcomeTitle(this.operation, this.isAsking() ? undefined : this.status()));

  constructor() {
    // Lists that were opened before still show the order as it was.
    this.refresh.refresh();
    if (this.status() === PaymentResultStatus.POLLING) void this.pollingResult();
    else if (this.outcome().img === 'success' && !this.visit.isOpenedByApp) void this.confirm();
  }

  leaveConfirm(): boolean | UrlTree {
    const [tabs, line] = segmentsOf(this.router.getCurrentUrl());
    return this.visit.leaveConfirm(`/${tabs}/${line}`);
  }

  goHomePage(): void {
    this.visit.leadOn();
    void this.router.backToHome();
  }

  async showOrderDetail(): Promise<void> {
    this.visit.leadOn();
    await this.pages.showOrder(this.orderId);
  }

  private askOrder(): Observable<{ paymentStatus?: string }> {
    return this.orders.getTrainOrderWithDesensitization(this.orderId, undefined, undefined, withOwnWords());
  }

  /** A link may claim anything; of a payment the order knows more. */
  private async confirm(): Promise<void> {
    const isPayment = this.status() === PaymentResultStatus.SUCCESS;
    this.isAsking.set(isPayment);
    if (!isPayment || !(await this.payments.isPaid(this.askOrder()))) this.status.set(undefined);
    this.isAsking.set(false);
  }

  private async pollingResult(): Promise<void> {
    const { orderId } = this;
    const ending = await this.payments.wait({
      bizType: 'Train',
      orderId,
      transactionId: this.params.transactionId,
      askEveryMs: askEvery,
      limitMs: giveUpAfter,
      order$: this.askOrder(),
      message: this.outcome().message,
    });
    if (!ending) return;
    this.refresh.refresh();
    this.status.set(ending.status);
    this.isAsking.set(false);
    if (ending.status === PaymentResultStatus.BUSY) this.processBusy();
  }

  private processBusy(): void {
    const { message } = this.outcome();
    this.logger.warn('超时', message);
    void this.alert.showAlertWithSingleButton({ message });
  }
}
