import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { type Observable, catchError, firstValueFrom, map, of } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { PaymentResultStatus } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentOutcomeService } from '@app/payment/outcome/payment-outcome.service';
import { isSettled } from '@app/payment/pay-ending';
import { paymentResultQuery } from '@app/payment/pre-pay';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { TrainPagesService } from '../train-pages.service';
import {
  type TrainOperationSuccessParams,
  type TrainOutcomeStatus,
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
  private readonly payments = inject(PaymentOutcomeService);
  private readonly storage = inject(StorageService);
  private readonly refresh = inject(RefreshService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly pages = inject(TrainPagesService);
  private readonly visit = inject(OutcomeVisitService);
  private readonly destroyRef = inject(DestroyRef);

  private readonly params = inject(ActivatedRoute).snapshot
    .queryParams as Partial<TrainOperationSuccessParams>;
  private readonly orderId = String(this.params.orderId ?? '');
  private readonly status = signal<TrainOutcomeStatus>(this.params.status ?? PaymentResultStatus.ERROR);
  /** An address that was opened anew has texts only. */
  private readonly success = signal(String(this.params.success) === 'true');

  readonly outcome = computed(() => trainOutcome(this.status()));
  readonly title = computed(() => outcomeTitle(this.params.operation ?? '', this.status(), this.success()));

  constructor() {
    // Lists that were opened before still show the order as it was.
    this.refresh.refresh();
    if (this.outcome().img === 'wait') void this.pollingResult();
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

  private async pollingResult(): Promise<void> {
    const transactionId =
      this.params.transactionId || (await firstValueFrom(this.storage.getPaymentTransactionId()));
    if (this.destroyRef.destroyed) return;
    const overlay = await this.loading.show({
      message: this.outcome().message,
      // Nobody has to watch until the end.
      backdropDismiss: true,
    });
    if (this.destroyRef.destroyed) return void overlay.dismiss();
    this.destroyRef.onDestroy(() => void overlay.dismiss());
    this.follow(transactionId)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(status => {
        void overlay.dismiss();
        this.refresh.refresh();
        this.status.set(status);
        this.success.set(this.outcome().img === 'success');
        if (status === PaymentResultStatus.BUSY) this.processBusy();
      });
  }

  private follow(transactionId?: string): Observable<PaymentResultStatus> {
    const order$ = this.orders.getTrainOrderWithDesensitization(this.orderId);
    if (transactionId) {
      const query = paymentResultQuery({ orderId: this.orderId, bizType: 'Train' }, transactionId);
      return this.payments.follow(query, askEvery, giveUpAfter, order$);
    }
    // Paid elsewhere: there is nobody to ask but the order.
    return order$.pipe(
      map(order => (isSettled(order) ? PaymentResultStatus.SUCCESS : PaymentResultStatus.BUSY)),
      catchError(() => of(PaymentResultStatus.BUSY)),
    );
  }

  private processBusy(): void {
    const { message } = this.outcome();
    this.logger.warn('超时', message);
    void this.alert.showAlertWithSingleButton({ message });
  }
}
