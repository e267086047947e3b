import { DestroyRef, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, map } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { untilNextUser } from '@app/core/session/user-state';
import { OrderRequests } from './order-requests';

/** A refund, a change or whatever else is asked for an order. */
export interface OrderApplication<Answer> {
  orderId: string;
  /** The page of the order. */
  orderAddress: string;
  /** As in "退票申请". */
  name: string;
  /** Stands over the page meanwhile. */
  message: string;
  request: () => Observable<Answer>;
  /** By what the gateway knows at this moment: the page may show what was true before an earlier application. */
  isStillPossible: () => Observable<boolean>;
  /** Drops what the pages have kept for it: it can't be applied for again, also after a new start of the app. */
  forget?: () => void;
  /** Leads to the page that tells the outcome. */
  showOutcome: (answer: Answer) => Promise<unknown>;
}

/** Sends an application for an order once, and leads to what came of it. Needs `inject`. */
export class OrderApplications {
  private readonly requests = inject(OrderRequests);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly ofThisUser = untilNextUser();

  /** `letGo` frees a page that is not left by accident. */
  constructor(private readonly letGo: () => void = () => undefined) {}

  /** Fails when the gateway has refused. */
  async send<Answer>(application: OrderApplication<Answer>): Promise<void> {
    const { orderId, orderAddress, name, message, request } = application;
    const isStillPossible = () =>
      application.isStillPossible().pipe(map(isPossible => isPossible && !this.page.destroyed));
    const ofThisUser$ = () => request().pipe(this.ofThisUser());
    const ending$ = defer(() => this.requests.send(orderId, ofThisUser$, isStillPossible));
    const ending = await firstValueFrom(this.loading.cover(message, ending$.pipe(this.ofThisUser())), {
      defaultValue: undefined,
    });
    if (ending && ending.how !== 'running') application.forget?.();
    switch (ending?.how) {
      case 'answered':
        // The user may have gone elsewhere since, and has to know all the same.
        if (this.isInView(orderAddress)) return this.refresh.refresh();
        return void (await application.showOutcome(ending.answer));
      case 'unsure':
        return this.tell(name, orderAddress);
      case 'running':
        return void this.toast.showToast(`${name}申请正在提交，请稍候`);
      case 'overtaken':
        this.refresh.refresh();
        if (this.page.destroyed) return;
        void this.toast.showToast('订单状态已变化，请查看后再操作');
        return this.showOrder(orderAddress);
    }
  }

  /** Without an answer it may have been taken all the same: only the order can tell. */
  private async tell(name: string, orderAddress: string): Promise<void> {
    this.refresh.refresh();
    if (this.isInView(orderAddress)) return;
    await this.alert.showAlertWithSingleButton({
      message: `未收到${name}申请的结果，请先查看订单，避免重复申请`,
      okText: '查看订单详情',
      backdropDismiss: false,
      okCallback: () => void this.showOrder(orderAddress),
    });
  }

  private showOrder(orderAddress: string): Promise<void> {
    this.letGo();
    return this.router.backToOrder(orderAddress);
  }

  /** Whoever looks at the order sees there what has become of it, wherever it was opened from. */
  private isInView(orderAddress: string): boolean {
    const [shown, order] = [this.router.getCurrentUrl(), orderAddress].map(address =>
      segmentsOf(address).slice(-2).join('/'),
    );
    return shown === order;
  }
}
