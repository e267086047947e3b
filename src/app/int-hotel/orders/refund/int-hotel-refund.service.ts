import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { type Observable, catchError, forkJoin, map, of } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { type SkippedErrors, skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { RefundChoice } from '@app/hotel/orders/refund/refund-choice';
import { StayRefunds } from '@app/hotel/orders/refund/stay-refunds';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { refundMode } from '../../booking/pay-result/int-hotel-outcome';
import { IntHotelOrderFeeHttpService } from '../../int-hotel-order-fee-http.service';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import { refundTerms } from './refund-terms';
import {
  type StayToRefund,
  checkFreeReturnTimeLimit,
  areAllRefundable,
  refundableNightsOf,
  processReturnInfo,
} from './refund-rules';

/** Used by all refund pages: holds the order, opens the next step and sends the request. */
@Injectable() // provided by the pages
export class IntHotelRefundService {
  private readonly logger = getLogger('IntHotelRefundService');
  private readonly http = inject(IntHotelOrderHttpService);
  private readonly query = inject(IntHotelOrderQueryHttpService);
  private readonly fees = inject(IntHotelOrderFeeHttpService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly refunds = new StayRefunds();
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly orderId = this.route.paramMap.get('orderId') ?? '';

  readonly record = new LoadedRecord(() => this.query.getDetail(this.orderId));
  readonly order = this.record.value;
  /**
   * The time that the calculation of the refund fees uses as "now". It stands still, so that the fees don't
   * change while the user reads them.
   */
  readonly now = signal(Date.now());
  /** The fee for the refund of one night of one room. Undefined until loaded, null if the request failed. */
  readonly serviceFee = signal<number | null | undefined>(undefined);
  /**
   * The nights that the user has chosen on the page before. If this page is reloaded after the refund, the
   * refunded nights are left out.
   */
  readonly passedChoice = computed<RefundChoice>(() => {
    const order = this.order();
    const nights = String(this.route.queryParams['refundItems'] ?? '').split(',');
    return new Set(order && [...refundableNightsOf(order)].filter(night => nights.includes(night)));
  });
  readonly isOverTime = computed(() => {
    const order = this.order();
    return !!order && checkFreeReturnTimeLimit(order, this.now());
  });

  constructor() {
    // Shows the order that the previous page has passed on. Loads the order from the gateway if the app was
    // reloaded, because nothing is passed then, or if the user came with the browser's "forward" button,
    // because the passed order may be out of date.
    const { order } = this.route.queryParams;
    const isNew = inject(Router).currentNavigation()?.trigger === 'imperative';
    if (isNew && order && typeof order === 'object') this.record.show(order);
    else this.record.load();
    effect(() => {
      const shown = this.order();
      if (shown) void this.refunds.leaveIfNothingToRefund(refundableNightsOf(shown));
    });
  }

  /** Opens the page that shows the refund fees. The user must see them before the request is sent. */
  async openNextStep(choice: RefundChoice): Promise<void> {
    if (!choice.size) return this.toast.showToast('请先选择房间');
    await this.open('refund-confirm', choice);
  }

  /** Opens another refund page, which starts with the chosen nights. */
  open(page: 'refund-confirm' | 'part-selection', choice: RefundChoice): Promise<boolean> {
    const queryParams = { order: this.order(), refundItems: [...choice].join() };
    return this.router.pushBeside(page, { queryParams });
  }

  /** Emits null if the request fails. The page then shows no amount, because the fee is unknown. */
  loadServiceFee(skippedErrors: SkippedErrors): Observable<number | null> {
    const fee$ = this.fees.getReturningServiceFee(undefined, undefined, skipErrorPopup(skippedErrors));
    return fee$.pipe(
      // The gateway may leave out the fee if there is none.
      map(fee => Number(fee ?? 0)),
      catchError((error: unknown) => {
        this.logger.warn('queryServiceFee', error);
        return of(null);
      }),
    );
  }

  async applyReturn(choice: RefundChoice): Promise<void> {
    const order = this.order();
    if (!order) return;
    if (!choice.size) return this.toast.showToast('请先选择房间');
    const { orderId } = this;
    const serviceFee = this.serviceFee();
    await this.refunds.send<StayToRefund>({
      orderId,
      request: () =>
        this.http.applyReturn({ orderId, ...processReturnInfo(order, choice) }, undefined, skipErrorPopup()),
      loadOrder: options =>
        forkJoin({
          order: this.query.getDetail(orderId, undefined, undefined, options),
          // If the fee request fails, the refund uses the fee that the page has shown.
          fee: this.loadServiceFee('all'),
        }).pipe(
          map(({ order: stay, fee }) => ({ order: stay, serviceFee: fee ?? serviceFee, now: Date.now() })),
        ),
      isStillPossible: stay => areAllRefundable(stay.order, choice),
      agreement: {
        order: { order, serviceFee, now: this.now() },
        termsOf: stay => refundTerms(stay, choice),
        showChange: stay => {
          this.now.set(stay.now);
          this.serviceFee.set(stay.serviceFee);
          this.record.show(stay.order);
        },
      },
      outcomePage: 'pay-result',
      outcomeParams: {
        orderId,
        isFromDetailPage: true,
        success: true,
        mode: refundMode,
        status: PaymentResultStatus.SUCCESS,
      },
    });
  }
}
