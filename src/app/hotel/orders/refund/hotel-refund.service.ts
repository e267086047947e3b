import { Injectable, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { HotelDetailService } from '../hotel-detail.service';
import {
  type RefundChoice,
  areAllRefundable,
  prepareRefundRequest,
  refundableNightsOf,
} from './refund-choice';
import { refundTerms } from './refund-terms';
import { StayRefunds } from './stay-refunds';

/**
 * Used by the refund page and by the refund editor, where the user chooses the rooms and nights to refund.
 * Finds the order whose id is in the URL, and sends the refund request.
 */
@Injectable() // provided by the pages
export class HotelRefundService {
  private readonly http = inject(HotelOrderHttpService);
  private readonly query = inject(HotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly refunds = new StayRefunds();
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  private readonly orders = inject(HotelDetailService);

  readonly order = this.orders.orderOf(this.orderId);

  /**
   * Goes back to the order detail page if there is nothing to refund here. That is also the case after a
   * reload of the app, when this page has no order: the detail page then loads it.
   */
  leaveIfNothingToRefund(): void {
    void this.refunds.leaveIfNothingToRefund(this.order ? refundableNightsOf(this.order) : new Set());
  }

  applyRefund(choice: RefundChoice): Promise<void> {
    const { order } = this;
    if (!order) return Promise.resolve();
    if (!choice.size) return this.toast.showToast('请选择退订日期', true);
    const { id: orderId } = order;
    return this.refunds.send({
      orderId,
      request: () =>
        this.http.applyReturn(prepareRefundRequest(order, choice), undefined, skipErrorPopup()).pipe(
          // Reload the detail page now, so that it is up to date when the user comes back.
          tap(() => this.orders.doRefreshOrder(orderId)),
        ),
      loadOrder: options => this.query.getDetail(orderId, undefined, undefined, options),
      isStillPossible: now => areAllRefundable(now, choice),
      agreement: { order, termsOf: now => refundTerms(now, choice) },
      outcomePage: 'success',
      outcomeParams: { orderId, type: HotelOrderActionText.refund, from: 'detail' },
      refusalPrefix: '申请退订失败',
    });
  }
}
