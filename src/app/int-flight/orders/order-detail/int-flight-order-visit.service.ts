/*
 * Keeps one order up to date while its page is open, and runs payment, cancellation, refunds and
 * changes on it. All loads go through `ask`, which also measures how far the device's clock is
 * from the server's. A tick each second moves `now`, from which `waitTime` and `flags` follow. The
 * page has to call `enter` and `leave`, because `isInFront` decides whether late answers may still
 * navigate, show an alert or reload.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { type Observable, firstValueFrom, forkJoin, map, merge, tap } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { IntFlightDataKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorCode, ErrorType, isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';
import { OrderPayment } from '@app/payment/order-payment';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { CorpIntFlightPolicyService, type FlightOperateType } from '@app/policy/corp-product-policy.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { hasTicketsApart } from '../after-sales/application-rules';
import { IntFlightOrderProcessHttpService } from '../../int-flight-order-process-http.service';
import { PaymentResultService } from '../../booking/operation-result/payment-result.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { withPaymentStatus } from '../order-payment-state';
import type {
  IntFlightInsuranceEntry,
  IntFlightOrderDetail,
  IntFlightOrderPassenger,
} from '../../order-records';
import { orderFlags, secondsToPay } from './order-flags';

/** The order of a page, with all that changes it. */
@Injectable() // provided by the page
export class IntFlightOrderVisitService {
  private readonly logger = getLogger('OrderDetailsPageComponent');
  private readonly query = inject(IntFlightOrderQueryHttpService);
  private readonly process = inject(IntFlightOrderProcessHttpService);
  private readonly policy = inject(CorpIntFlightPolicyService);
  private readonly timer = inject(OrderTimerService);
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly results = inject(PaymentResultService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  /**
   * The arrow functions delay the use of `lead` and `now`, which are initialised further down.
   */
  readonly record = new LoadedRecord(() => this.ask(), { onError: error => this.tellMissing(error) });
  readonly order = this.record.value;

  /**
   * Changes with each tick and each load. It is a signal so that the countdown is computed again
   * without any further call.
   */
  private readonly now = signal(Date.now());
  /** By how many ms this device is ahead of the server. */
  private readonly lead = signal(0);
  /**
   * Subtracting the lead gives the server's time. If the device shows 12:00:05 and is 5000 ms
   * ahead, the deadline is measured at 12:00:00; otherwise the user would lose five seconds.
   */
  readonly waitTime = computed(() => {
    const order = this.order();
    return order ? secondsToPay(order, this.now() - this.lead()) : 0;
  });
  readonly flags = computed(() => {
    const order = this.order();
    return order && orderFlags(order, this.waitTime());
  });

  private readonly steps = new OneAtATime();
  /**
   * Whenever the payment asks for the order's state, the fresh order is also shown on the page
   * through `tap`, so the two can't disagree. The last function tells from the order whether it
   * can still be paid.
   */
  private readonly payment = new OrderPayment(
    () =>
      this.ask().pipe(
        tap(order => this.record.show(order)),
        map(withPaymentStatus),
      ),
    ({ canPayment }) => canPayment,
  );
  /**
   * True between `enter` and `leave`. A covered page stays alive in Ionic, so its requests and
   * timer go on and have to check this before they act.
   */
  private isInFront = false;

  constructor() {
    const ticking = setInterval(() => this.tick(), 1000);
    // An interval doesn't end with the service; without this it would go on ticking after the page
    // is gone.
    inject(DestroyRef).onDestroy(() => clearInterval(ticking));
    merge(inject(AppStatusService).onResume(), inject(RefreshService).getRefresh())
      .pipe(takeUntilDestroyed())
      // While another page covers this one, the return to it loads anyway.
      .subscribe(() => this.isInFront && this.record.load());
  }

  /**
   * Loads on every entry, also on the return from a page opened here, which may have changed the
   * order.
   */
  enter(): void {
    this.isInFront = true;
    this.record.load();
  }

  leave(): void {
    this.isInFront = false;
  }

  async pay(): Promise<void> {
    const order = this.order();
    if (!order) return;
    const { orderId, payMode } = order.baseInfo;
    const ending = await this.payment.pay({
      orderId,
      payMode,
      price: order.feeInfo.totalAmount,
      bizType: 'IntFlight',
      showLoading: false,
    });
    // No ending means there is nothing to report. If the user has left, neither a result nor a
    // message appears, and the next `enter` loads the order anyway.
    if (!ending || !this.isInFront) return;
    // The first two cases return after opening the result page, so the reload below the switch is
    // for the endings that stay on this page.
    switch (ending.how) {
      case 'personal': {
        const { success, status, transactionId } = ending;
        return this.showResult({ success, status, transactionId });
      }
      case 'credit':
        return this.showResult({ success: true });
      case 'settled':
        void this.toast.showToast('订单已支付');
        break;
      // The payment may or may not have gone through, so the message claims neither and the reload
      // shows what the gateway knows by now.
      case 'unsure':
        void this.toast.showToast('未收到支付结果，请稍后刷新订单查看');
    }
    this.record.load();
  }

  cancel(): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确定取消订单？',
      // `cancel` and `apply` share `steps`, so a cancellation and a request for a refund or a
      // change don't run side by side.
      okCallback: () => void this.steps.run(() => this.sendCancel()),
    });
  }

  /** The first page of a refund or a change: organisations may want a reason. */
  apply(type: FlightOperateType): Promise<void> {
    return this.steps.run(async () => {
      try {
        // Saved before the navigation, so that the order is in storage when the next page opens.
        await this.storage.saveValue(IntFlightDataKeys.order, this.order());
        const setting = await firstValueFrom(
          this.loading.cover('跳转中，请稍后···', this.policy.getFlightOperateReason(type)),
        );
        // The setting may arrive after the user has left; then nothing is opened.
        if (!this.isInFront) return;
        if (setting?.enabled) await this.router.push('reason', { queryParams: { type } });
        else await this.router.push('passenger', { queryParams: { type, reason: '' } });
      } catch (error) {
        BusinessErrorHandler.handleError(error, 'getFlightOperateReason', this.logger);
      }
    });
  }

  async showPassenger(passenger: IntFlightOrderPassenger): Promise<void> {
    await this.storage.saveValue(IntFlightDataKeys.passenger, passenger);
    await this.router.push('int-passenger-details', { queryParams: { passenger } });
  }

  async showInsurance(entry: IntFlightInsuranceEntry): Promise<void> {
    await this.storage.saveValue(IntFlightDataKeys.insurance, entry);
    await this.router.push('int-insurance-detail');
  }

  /**
   * `forkJoin` gives a result only when both requests have succeeded, so an order never appears
   * with a countdown based on an unknown clock. If either fails, the whole load fails.
   */
  private ask(): Observable<IntFlightOrderDetail> {
    return forkJoin([this.query.queryOrderDetail(this.orderId), this.timer.getClockLead()]).pipe(
      map(([order, lead]) => {
        if (!order?.baseInfo) throw new AppError(ErrorType.business, ErrorCode.empty, '未找到该订单...');
        // Both clock signals are set before the order is passed on. The first countdown for it
        // then uses the new measurement and not a `now` from the last tick.
        this.lead.set(lead);
        this.now.set(Date.now());
        return { ...order, isSeparate: hasTicketsApart(order) };
      }),
    );
  }

  private tick(): void {
    // Has to be read before `now` changes, since `waitTime` follows at once. Only the step from
    // above 0 to 0, say from 1 to 0, reloads; an order that is already at 0 doesn't cause a
    // request every second.
    const wasOpen = this.waitTime() > 0;
    this.now.set(Date.now());
    // The gateway cancels what wasn't paid in time.
    if (wasOpen && !this.waitTime() && this.isInFront) this.record.load();
  }

  private tellMissing(error: unknown): void {
    this.logger.warn('queryOrderDetail', error);
    // Only a refusal by the gateway leads back to the previous page. Other errors are just logged
    // here. The check of `isInFront` matters because `back` would otherwise close whichever page
    // is now on top.
    if (!isRefusal(error) || !this.isInFront) return;
    void this.alert.showAlertWithSingleButton({
      title: '未找到该订单，将跳转回上一页',
      okText: '跳转',
      backdropDismiss: false,
      okCallback: () => void this.router.back(),
    });
  }

  /**
   * A definite refusal leaves the order as it was, so the method ends after the error message.
   * After a success or an unclear failure, such as a timeout, the reload shows the real state.
   */
  private async sendCancel(): Promise<void> {
    try {
      const cancelled$ = this.process.cancelApply(this.orderId).pipe(map(() => true));
      await firstValueFrom(this.loading.cover('正在取消订单...', cancelled$));
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'cancelApply', this.logger);
      // Without an answer it may be cancelled all the same.
      if (!mayHaveHappened(error)) return;
    }
    if (this.isInFront) this.record.load();
  }

  /**
   * A credit payment passes only `success`, so the result page gets no status or transaction for
   * it.
   */
  private showResult(
    result: Pick<FlightOperationResult, 'success' | 'status' | 'transactionId'>,
  ): Promise<void> {
    return this.results.show('operation-result', { orderId: this.orderId, ...result });
  }
}
