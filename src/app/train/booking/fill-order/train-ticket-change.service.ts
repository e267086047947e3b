import { Injectable, computed, inject, signal } from '@angular/core';
import { Subscription, takeUntil } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isRefusal } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import type { FeeDetailItem } from '@app/shared/ui/fee-detail/fee-detail.component';
import { TrainFillOrderFeeService } from '../fees/train-fill-order-fee.service';
import { changeFeeRows, countEstimateFee } from '../fees/train-fees';
import { PendingTrainOrders } from '../placing/pending-train-orders.service';
import { TrainPlaceOrderService } from '../placing/train-place-order.service';
import {
  changeRequestOf,
  changedPassengersOf,
  getRouteInfo,
  getWaitTime,
  fingerprintOf,
} from './booking-request';
import { TrainFillOrderService } from './train-fill-order.service';

/**
 * Loads the fees for changing the chosen tickets of an order, and submits the change. Users can't start this
 * in the app: the button "改签" on an order's page only shows a notice. But they can open the order of a change
 * that was made elsewhere, and pay for the change or confirm it.
 */
@Injectable() // provided by the page
export class TrainTicketChangeService {
  private readonly logger = getLogger('TrainFillOrderPage');
  private readonly bookingForm = inject(TrainFillOrderService);
  private readonly placeOrder = inject(TrainPlaceOrderService);
  private readonly pendingOrders = inject(PendingTrainOrders);
  private readonly fees = inject(TrainFillOrderFeeService);
  private readonly loading = inject(LoadingService);
  private request = Subscription.EMPTY;

  readonly passengers = computed(() => {
    const context = this.bookingForm.searchContext();
    return context ? changedPassengersOf(context) : [];
  });
  readonly passengerCount = computed(() => this.passengers().length);
  readonly feeInfo = computed(() => {
    const info = this.fees.changeFeeInfo();
    const { order, ticketInfo } = this.bookingForm.searchContext() ?? {};
    if (!info || !ticketInfo) return undefined;
    const heldPrice = order?.passengers?.[0]?.ticketFee?.ticketFee ?? 0;
    return countEstimateFee(info, heldPrice, ticketInfo.price, this.passengerCount());
  });
  readonly shownServiceFee = computed(() => this.feeInfo()?.serviceFee);
  readonly total = computed(() => this.feeInfo()?.estimateReturn);
  readonly feeDetails = computed((): FeeDetailItem[] => {
    const info = this.feeInfo();
    return info ? changeFeeRows(info, this.passengerCount()) : [];
  });
  /** True while the dialog is open in which the user confirms the fees of the change. */
  readonly isShowConfirm = signal(false);

  prepareOrder(): void {
    const context = this.bookingForm.searchContext();
    if (!context || !this.request.closed || this.isShowConfirm()) return;
    this.request = this.loading
      .cover(
        '正在查询改签费用...',
        this.fees.getChangeFee({ orderId: context.order?.id ?? '', route: getRouteInfo(context) }),
      )
      .pipe(takeUntil(this.bookingForm.destroyed$))
      .subscribe({
        next: () => this.isShowConfirm.set(true),
        error: (error: unknown) => {
          if (isRefusal(error)) this.pendingOrders.markOutdated(context.queryId);
          BusinessErrorHandler.handleError(error, 'getChangeFee', this.logger);
        },
      });
  }

  onConfirmDone(isConfirmed: boolean, seats: readonly string[]): void {
    this.isShowConfirm.set(false);
    const context = this.bookingForm.searchContext();
    if (!isConfirmed || !context) return;
    this.placeOrder.change(changeRequestOf(context, this.feeInfo()?.feeKey ?? '', [...seats]), {
      fingerprint: fingerprintOf(context, this.passengers()),
      foundAt: context.foundAt,
      destroyed$: this.bookingForm.destroyed$,
      waitTime: getWaitTime(context),
      loginUsername: context.order?.loginUsername,
    });
  }
}
