/*
 * Loads the order, counts down the time to pay and starts what the user can do with it.
 * `orderPage` does the shared work of payable orders and gets the parts specific to international
 * flights as callbacks. A loaded order passes through `checkedOrder` into the `order` signal, from
 * which `waitTime` and then `flags` follow. Pages opened from here get their data through storage,
 * so it must be saved before navigating.
 */
import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, map } from 'rxjs';
import { PayableOrderPageState } from '@app/booking/payable-order-page-state';
import { AppStatusService } from '@app/core/common/app-status.service';
import { IntFlightDataKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorCode, ErrorType, isBusinessError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { loadSilently } from '@app/core/http/load-silently';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { ServerClock } from '@app/payment/server-clock';
import { CorpIntFlightPolicyService, type FlightOperateType } from '@app/policy/corp-product-policy.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { needsSeparateRequests } from '../after-sales/after-sales-rules';
import { IntFlightOrderProcessHttpService } from '../../int-flight-order-process-http.service';
import { PaymentResultService } from '../../booking/operation-result/payment-result.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { payableOf } from '../payable-order';
import type {
  IntFlightInsuranceEntry,
  IntFlightOrderDetail,
  IntFlightOrderPassenger,
} from '../../order-records';
import { allowedActionsOf, secondsToPay } from './allowed-actions';

/** State of the order's detail page: the order, its allowed actions and the pages that it opens. */
@Injectable() // provided by the page
export class IntFlightOrderDetailService {
  private readonly logger = getLogger('OrderDetailsPageComponent');
  private readonly query = inject(IntFlightOrderQueryHttpService);
  private readonly process = inject(IntFlightOrderProcessHttpService);
  private readonly policy = inject(CorpIntFlightPolicyService);
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly results = inject(PaymentResultService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  /**
   * Must stay above `waitTime`, whose initialiser calls it; fields are initialised from top to
   * bottom. The same holds for `orderPage` and `order`.
   */
  private readonly clock = new ServerClock();
  private readonly steps = new OneAtATime();

  readonly orderPage = new PayableOrderPageState<IntFlightOrderDetail>({
    bizType: 'IntFlight',
    // The query runs inside `syncWhileLoading`, so the clock that drives the countdown is
    // synchronised along with each load of the order.
    getOrder: (orderId, options) =>
      this.clock
        .syncWhileLoading(this.query.queryOrderDetail(orderId, undefined, undefined, options))
        .pipe(map(checkedOrder)),
    payableOf,
    statusOf: ({ baseInfo }) => baseInfo.status,
    cancelOrder: orderId => this.process.cancelApply(orderId),
    openPaymentResult: (result, orderId) => {
      // Only a personal payment brings its own outcome and transaction. Any other kind of result
      // that gets here is shown as a success without them.
      const { success, status, transactionId } =
        result.kind === 'personal' ? result : { success: true, status: undefined, transactionId: undefined };
      return this.results.show('operation-result', { orderId, success, status, transactionId });
    },
    showLoadError: error => this.showLoadError(error),
  });
  readonly order = this.orderPage.record.value;
  /**
   * The first function gives the seconds left at a time, 0 while there is no order. The second
   * tells `orderPage` that the time is up.
   */
  readonly waitTime = this.clock.countDown(
    now => {
      const order = this.order();
      return order ? secondsToPay(order, now) : 0;
    },
    () => this.orderPage.timeUp(),
  );
  /**
   * Depends on the countdown as well as on the order, so paying and cancelling are withdrawn when
   * `waitTime` reaches 0, without waiting for a reload. It has no value until an order is there.
   */
  readonly flags = computed(() => {
    const order = this.order();
    return order && allowedActionsOf(order, this.waitTime());
  });

  /**
   * The order may have been paid, cancelled or ticketed while the app was in the background.
   * `takeUntilDestroyed` without an argument needs the injection context of the constructor.
   */
  constructor() {
    inject(AppStatusService)
      .onResume()
      .pipe(takeUntilDestroyed())
      .subscribe(() => loadSilently(() => this.orderPage.loadInFront()));
  }

  cancel(): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确定取消订单？',
      okCallback: this.orderPage.confirmedCancel(),
    });
  }

  /**
   * Opens the first page for requesting a refund or a change. Some organisations require a reason, which has
   * a page of its own.
   */
  apply(type: FlightOperateType): Promise<void> {
    return this.steps.run(async () => {
      try {
        await this.storage.saveValue(IntFlightDataKeys.order, this.order());
        const setting = await firstValueFrom(
          this.loading.cover('跳转中，请稍后···', this.policy.getFlightOperateReason(type)),
        );
        // The user may have left while the setting was loading; pushing now would pull them away
        // from where they went.
        if (!this.orderPage.isPageActive()) return;
        await this.router.push(setting?.enabled ? 'reason' : 'passenger', { queryParams: { type } });
      } catch (error) {
        BusinessErrorHandler.handleError(error, 'getFlightOperateReason', this.logger);
      }
    });
  }

  async showPassenger(passenger: IntFlightOrderPassenger): Promise<void> {
    await this.storage.saveValue(IntFlightDataKeys.passenger, passenger);
    await this.router.push('int-passenger-details', { queryParams: { passenger } });
  }

  /**
   * The insurance page reads storage only once, on creation, so the save has to be finished before
   * the navigation starts.
   */
  async showInsurance(entry: IntFlightInsuranceEntry): Promise<void> {
    await this.storage.saveValue(IntFlightDataKeys.insurance, entry);
    await this.router.push('int-insurance-detail');
  }

  private showLoadError(error: unknown): void {
    this.logger.warn('queryOrderDetail', error);
    // Only a business error means that there is no such order to show. Other failures, such as a
    // lost connection, are just logged here and don't send the user back.
    if (!isBusinessError(error) || !this.orderPage.isPageActive()) return;
    void this.alert.showAlertWithSingleButton({
      title: '未找到该订单，将跳转回上一页',
      okText: '跳转',
      backdropDismiss: false,
      okCallback: () => void this.router.back(),
    });
  }
}

/**
 * Runs inside `map`, so the throw becomes an error of the load and ends in `showLoadError`. Code
 * further on reads `baseInfo.status` without a check and relies on this. `isSeparate` is computed
 * anew on each load and replaces any value in the reply.
 */
function checkedOrder(order: IntFlightOrderDetail | null): IntFlightOrderDetail {
  if (!order?.baseInfo) throw new AppError(ErrorType.business, ErrorCode.empty, '未找到该订单...');
  return { ...order, isSeparate: needsSeparateRequests(order) };
}
