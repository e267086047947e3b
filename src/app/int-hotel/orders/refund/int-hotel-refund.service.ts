import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { map } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { RouterService } from '@app/core/navigation/router.service';
import type { RefundChoice } from '@app/hotel/orders/refund/refund-choice';
import { StayRefunds } from '@app/hotel/orders/refund/stay-refunds';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { refundMode } from '../../booking/pay-result/int-hotel-outcome';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import { type StayToReturn, refundTerms } from './refund-terms';
import { checkFreeReturnTimeLimit, isStillOpen, openNightsOf, processReturnInfo } from './refund-rules';

/** One visit of a refund page: its order, and the way on. */
@Injectable() // provided by the pages
export class IntHotelRefundService {
  private readonly http = inject(IntHotelOrderHttpService);
  private readonly query = inject(IntHotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly refunds = new StayRefunds();
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly orderId = this.route.paramMap.get('orderId') ?? '';

  readonly record = new LoadedRecord(() => this.query.getDetail(this.orderId));
  readonly order = this.record.value;
  /** Stands still while the user reads what a refund costs. */
  readonly now = signal(Date.now());
  readonly isOverTime = computed(() => {
    const order = this.order();
    return !!order && checkFreeReturnTimeLimit(order, this.now());
  });

  constructor() {
    // The page before hands its order over. A reload has lost it, and "forward" brings it as it once was.
    const { order } = this.route.queryParams;
    const isNew = inject(Router).currentNavigation()?.trigger === 'imperative';
    if (isNew && order && typeof order === 'object') this.record.show(order);
    else this.record.load();
    effect(() => {
      const shown = this.order();
      if (shown) void this.refunds.needNights(openNightsOf(shown));
    });
  }

  /** Nothing is given back before the user has seen what it costs. */
  async goOn(choice: RefundChoice): Promise<void> {
    if (!choice.size) return this.toast.showToast('请先选择房间');
    const queryParams = { order: this.order(), refundItems: [...choice].join() };
    await this.router.push('refund-confirm', { queryParams }, true);
  }

  /** `serviceFee` is the one that the page has shown. */
  async applyReturn(choice: RefundChoice, serviceFee?: number): Promise<void> {
    const order = this.order();
    if (!order) return;
    if (!choice.size) return this.toast.showToast('请先选择房间');
    const { orderId } = this;
    await this.refunds.send<StayToReturn>({
      orderId,
      request: () =>
        this.http.applyReturn({ orderId, ...processReturnInfo(order, choice) }, undefined, withOwnWords()),
      loadOrder: options =>
        this.query
          .getDetail(orderId, undefined, undefined, options)
          .pipe(map(now => ({ order: now, serviceFee, now: Date.now() }))),
      isStillPossible: stay => isStillOpen(stay.order, choice),
      agreement: {
        order: { order, serviceFee, now: this.now() },
        termsOf: stay => refundTerms(stay, choice),
        showChange: stay => {
          this.now.set(stay.now);
          this.record.show(stay.order);
        },
      },
      outcomePage: 'pay-result',
      outcome: {
        orderId,
        isFromDetailPage: true,
        success: true,
        mode: refundMode,
        status: PaymentResultStatus.SUCCESS,
      },
    });
  }
}
