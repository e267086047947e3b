import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, firstValueFrom, map, merge, tap } from 'rxjs';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { RefreshService } from '@app/core/common/refresh.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { OrderInvoice } from '@app/invoice/records';
import { OrderPayment } from '@app/payment/order-payment';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { HotelDetailService } from '../hotel-detail.service';
import { canBePaid, flagsOf } from './order-rules';

/** The order of a page, with all that changes it. */
@Injectable() // provided by the page
export class HotelOrderVisitService {
  private readonly logger = getLogger('HotelOrderDetailPage');
  private readonly http = inject(HotelOrderHttpService);
  private readonly orders = inject(HotelDetailService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';
  private readonly query = inject(HotelOrderQueryHttpService);
  private readonly ask = () => this.query.getDetail(this.orderId).pipe(tap(order => this.orders.keep(order)));

  readonly record = new LoadedRecord(this.ask, {
    onError: error => BusinessErrorHandler.handleError(error, 'startRequest', this.logger),
  });
  readonly order = this.record.value;
  readonly flags = computed(() => {
    const order = this.order();
    return order && flagsOf(order);
  });

  private readonly steps = new OneAtATime();
  private readonly payment = new OrderPayment(
    () => this.ask().pipe(tap(order => this.record.show(order))),
    canBePaid,
  );
  /** Where the page stands: the same order may be open in another tab. */
  private address = '';
  private isInFront = false;

  constructor() {
    merge(this.orders.getRefresh(this.orderId), inject(RefreshService).getRefresh())
      // While another page covers this one, the return to it loads anyway.
      .pipe(
        filter(() => this.isInFront),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.record.load());
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(({ orderId }) => orderId === this.orderId && this.isBelow()),
        takeUntilDestroyed(),
      )
      .subscribe(invoice => this.modifyInvoice(invoice));
  }

  enter(): void {
    this.address = this.router.getCurrentUrl();
    this.isInFront = true;
    this.record.load();
  }

  leave(): void {
    this.isInFront = false;
    void this.loading.dismiss();
  }

  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      message: '您的订单正在确认中，可能取消失败是否继续？',
      noText: '放弃',
      okText: '继续取消',
      okCallback: () => void this.steps.run(() => this.sendCancelRequest()),
    });
  }

  async pay(): Promise<void> {
    const order = this.order();
    if (!order) return;
    const { id: orderId, payMode, paymentAmount: price } = order;
    const ending = await this.payment.pay({ orderId, payMode, price, bizType: 'Hotel' });
    if (!ending || !this.isInFront) return;
    switch (ending.how) {
      case 'personal': {
        const { transactionId, status } = ending;
        const queryParams = { orderId, transactionId, isFromDetailPage: true, status };
        return void this.router.push('pay-result', { queryParams });
      }
      case 'credit':
        return this.tellSuccess(HotelOrderActionText.repay);
      case 'unsure':
        void this.toast.showToast('未收到支付结果，请稍后刷新订单查看');
        break;
      case 'settled':
        void this.toast.showToast('订单已支付');
    }
    this.record.load();
  }

  private async sendCancelRequest(): Promise<void> {
    try {
      const cancelled$ = this.http.cancelOrder(this.orderId).pipe(map(() => true));
      await firstValueFrom(this.loading.cover('正在提交取消...', cancelled$));
      if (this.isInFront) this.tellSuccess(HotelOrderActionText.cancel);
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'sendCancelRequest', this.logger);
      // Without an answer it may be cancelled all the same.
      if (this.isInFront) this.record.load();
    }
  }

  /** The way back to this page loads the order anew. */
  private tellSuccess(type: HotelOrderActionText): void {
    void this.router.push('success', { queryParams: { orderId: this.orderId, type } });
  }

  private isBelow(): boolean {
    return this.router.getCurrentUrl().startsWith(this.address);
  }

  private modifyInvoice(invoice: OrderInvoice): void {
    this.http.modifyInvoice({ ...invoice, orderId: this.orderId }).subscribe({
      next: () => {
        void this.toast.showToast('发票提交成功');
        this.record.load();
      },
      error: (error: unknown) => BusinessErrorHandler.handleError(error, 'modifyInvoice', this.logger),
    });
  }
}
