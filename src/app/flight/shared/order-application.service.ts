import { DestroyRef, Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, map } from 'rxjs';
import { OrderRequests } from '@app/booking/order-requests';
import { RefreshService } from '@app/core/common/refresh.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightLine } from './flight-line';
import type { FlightOperationResult } from './order-records';

/** A refund, a change or a check-in that is asked for. */
export interface OrderApplication<Answer> {
  orderId: string;
  /** As in "退票申请". */
  name: string;
  /** Stands over the page meanwhile. */
  message: string;
  /** Where the outcome is told. */
  outcomeAddress: string;
  request: () => Observable<Answer>;
  /** By what the gateway knows at this moment: the page may show what was true before an earlier application. */
  isStillPossible: () => Observable<boolean>;
  result: (answer: Answer) => Omit<FlightOperationResult, 'success'>;
}

/** Sends an application for an order once, and leads to what came of it. */
@Injectable() // provided by the pages
export class OrderApplicationService {
  private readonly line = inject(FlightLine);
  private readonly requests = inject(OrderRequests);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly pageData = inject(PageDataService);
  private readonly page = inject(DestroyRef);

  /** Fails when the gateway has refused. */
  async send<Answer>(application: OrderApplication<Answer>): Promise<void> {
    const { orderId, name, message, request } = application;
    const isStillPossible = () =>
      application.isStillPossible().pipe(map(isPossible => isPossible && !this.page.destroyed));
    const ending = await firstValueFrom(
      this.loading.cover(
        message,
        defer(() => this.requests.send(orderId, request, isStillPossible)),
      ),
    );
    switch (ending.how) {
      case 'answered':
        return this.showOutcome(application, { success: true, ...application.result(ending.answer) });
      case 'unsure':
        return this.tell(name, orderId);
      case 'running':
        return void this.toast.showToast(`${name}申请正在提交，请稍候`);
      case 'overtaken':
        if (this.page.destroyed) return;
        void this.toast.showToast('订单状态已变化，请查看后再操作');
        return this.showOrder(orderId);
    }
  }

  showOrder(orderId: string): Promise<void> {
    return this.router.backToOrder(this.line.orderAddress(orderId));
  }

  /** The user may have gone elsewhere since, and has to know all the same. */
  private async showOutcome(
    { orderId, outcomeAddress }: Pick<OrderApplication<unknown>, 'orderId' | 'outcomeAddress'>,
    result: FlightOperationResult,
  ): Promise<void> {
    if (this.isInView(orderId)) return this.refresh.refresh();
    await firstValueFrom(this.pageData.set(this.line.operationKeys.success, result));
    await this.router.navigateForward(outcomeAddress);
  }

  /** Without an answer it may have been taken all the same: only the order can tell. */
  private async tell(name: string, orderId: string): Promise<void> {
    if (this.isInView(orderId)) return this.refresh.refresh();
    await this.alert.showAlertWithSingleButton({
      message: `未收到${name}申请的结果，请先查看订单，避免重复申请`,
      okText: '查看订单详情',
      backdropDismiss: false,
      okCallback: () => void this.showOrder(orderId),
    });
  }

  /** Whoever looks at the order sees there what has become of it. */
  private isInView(orderId: string): boolean {
    return this.router.getCurrentUrl() === this.line.orderAddress(orderId);
  }
}
