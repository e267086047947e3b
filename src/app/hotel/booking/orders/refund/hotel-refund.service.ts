import { Injectable, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { OrderApplications } from '@app/booking/order-applications';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { isRefusal } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { HotelDetailService } from '../hotel-detail.service';
import { type RefundChoice, isStillOpen, prepareRefundRequest } from './refund-choice';

/** One visit of a refund page: the order in its address, and the way to the gateway. */
@Injectable() // provided by the pages
export class HotelRefundService {
  private readonly logger = getLogger('HotelDetailService');
  private readonly http = inject(HotelOrderHttpService);
  private readonly query = inject(HotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly applications = new OrderApplications();
  private readonly steps = new OneAtATime();
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  readonly order = inject(HotelDetailService).orderOf(this.orderId);

  /** After a reload there is no order to choose from: its page brings it. */
  checkOrder(): void {
    if (!this.order) void this.router.backToPath('hotel-detail', this.orderId);
  }

  applyRefund(choice: RefundChoice): Promise<void> {
    const { order } = this;
    if (!order) return Promise.resolve();
    if (!choice.size) return this.toast.showToast('请选择退订日期', true);
    const { id: orderId } = order;
    const orderAddress = this.router.getRelativePath('');
    const queryParams = { orderId, type: HotelOrderActionText.refund, from: 'detail' };
    return this.steps.run(async () => {
      try {
        await this.applications.send({
          orderId,
          orderAddress,
          name: '退订',
          message: '正在提交退订申请...',
          request: () =>
            this.http.applyReturn(prepareRefundRequest(order, choice), undefined, withOwnWords()),
          isStillPossible: () => this.query.getDetail(orderId).pipe(map(now => isStillOpen(now, choice))),
          showOutcome: () => this.router.navigateForward(`${orderAddress}/success`, false, { queryParams }),
        });
      } catch (error) {
        this.logger.warn('sendApplyRefundRequest', error);
        if (isRefusal(error)) void this.toast.showToast(`申请退订失败${error.message}`);
      }
    });
  }
}
