import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, firstValueFrom, interval, map, tap } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { OrderInvoice } from '@app/invoice/records';
import { OrderPayment } from '@app/payment/order-payment';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { paymentOutcome } from '@app/payment/outcome/outcome';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import { canBeReturned, restSecondsOf } from './order-rules';

/** The order of a page, with all that changes it. */
@Injectable() // provided by the page
export class IntHotelOrderVisitService {
  private readonly logger = getLogger('IntHotelOrderDetailPage');
  private readonly http = inject(IntHotelOrderHttpService);
  private readonly query = inject(IntHotelOrderQueryHttpService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly waiting = inject(PaymentWaitService);
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';
  private readonly ask = () => this.query.getDetail(this.orderId);

  readonly record = new LoadedRecord(this.ask, {
    onError: error => BusinessErrorHandler.handleError(error, 'query', this.logger),
  });
  readonly order = this.record.value;

  private readonly steps = new OneAtATime();
  private readonly payment = new OrderPayment(
    () => this.ask().pipe(tap(order => this.record.show(order))),
    order => !!order.operation?.canBePaid,
  );
  private readonly clockLead = toSignal(inject(OrderTimerService).getClockLead(), { initialValue: 0 });
  private readonly now = signal(Date.now());
  readonly restSeconds = computed(() => {
    const order = this.order();
    return order?.operation?.canBePaid ? restSecondsOf(order, this.now() - this.clockLead()) : 0;
  });
  readonly canBeReturned = computed(() => {
    const order = this.order();
    return !!order && canBeReturned(order, this.now());
  });
  private isInFront = false;

  constructor() {
    interval(1000)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const wasOpen = this.restSeconds() > 0;
        this.now.set(Date.now());
        if (wasOpen && !this.restSeconds() && this.isInFront) this.record.load();
      });
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(({ orderId }) => orderId === this.orderId),
        takeUntilDestroyed(),
      )
      .subscribe(invoice => this.modifyInvoice(invoice));
  }

  enter(): void {
    this.isInFront = true;
    this.record.load();
  }

  leave(): void {
    this.isInFront = false;
  }

  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确认取消？',
      message: '该价格房型紧张，重新预订可能会上涨哦',
      noText: '取消订单',
      okText: '暂不取消',
      noCallback: () => void this.steps.run(() => this.sendCancelRequest()),
    });
  }

  async pay(): Promise<void> {
    const order = this.order();
    if (!order) return;
    const { id: orderId, payMode, paymentAmount: price } = order;
    const ending = await this.payment.pay({ orderId, payMode, price, bizType: 'IntHotel' });
    if (!ending) return;
    switch (ending.how) {
      case 'personal':
        await this.followPayment(ending.transactionId);
        break;
      case 'credit':
        void this.toast.showToast(paymentOutcome(PaymentResultStatus.SUCCESS).message);
        break;
      case 'unsure':
        void this.toast.showToast('未收到支付结果，请稍后刷新订单查看');
        break;
      case 'settled':
        void this.toast.showToast('订单已支付');
    }
    this.record.load();
  }

  private async followPayment(transactionId?: string): Promise<void> {
    const ending = await this.waiting.wait({
      bizType: 'IntHotel',
      orderId: this.orderId,
      transactionId,
      askEveryMs: 1000,
      limitMs: 60_000,
      order$: this.ask(),
    });
    if (ending) void this.toast.showToast(paymentOutcome(ending.status).message);
  }

  private async sendCancelRequest(): Promise<void> {
    try {
      const cancelled$ = this.http.cancelOrder(this.orderId).pipe(map(() => true));
      await firstValueFrom(this.loading.cover('正在提交取消...', cancelled$));
      void this.toast.showToast('取消成功');
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'cancelOrder', this.logger);
    }
    // Without an answer it may be cancelled all the same.
    this.record.load();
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
