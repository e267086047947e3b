import { inject } from '@angular/core';
import { type Observable, type ObservableInput, defer, firstValueFrom } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { takeUntilUserChange } from '@app/core/session/user-state';
import { type AfterSalesTerms, areSameTerms, termsMessage } from './after-sales-terms';
import { OrderRequestSender, type RequestResult } from './order-request-sender';

/** A refund, a change or whatever else is asked for an order. */
export interface AfterSalesRequest<Order, Answer> {
  orderId: string;
  /** The page of the order. */
  orderUrl: string;
  /** As in "退票申请". */
  name: string;
  /** Stands over the page meanwhile. */
  message: string;
  /** Loads the order anew, with all that tells what the application costs now. The options belong to each request. */
  loadOrder: (options: RequestOptions) => Observable<Order>;
  isStillPossible: (order: Order) => boolean;
  /** What the user has to agree to. Only what costs nothing does without. */
  agreement?: Agreement<Order>;
  request: (order: Order) => Observable<Answer>;
  /** Drops what the pages have kept for it: it can't be applied for again, also after a new start of the app. */
  forget?: () => void;
  /** Leads to the page that tells the outcome, and answers whether it has come. */
  showOutcome: (answer: Answer) => Promise<boolean>;
}

export interface Agreement<Order> {
  /** As the page shows it. */
  order: Order;
  termsOf: (order: Order) => AfterSalesTerms;
  /** Has the page show the order with the new costs. */
  showChange?: (order: Order) => void;
}

/** Sends an application for an order once, as the user has agreed to it, and leads to what came of it. Needs `inject`. */
export class AfterSalesRequests {
  private readonly requests = inject(OrderRequestSender);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly watchPage = injectPageWatch();
  private readonly untilUserChange = takeUntilUserChange();

  /** A page that is not left by accident leads on in its own way. */
  constructor(
    private readonly navigate: LoadingService['coverNavigation'] = (way, skipReloadOffer) =>
      this.loading.coverNavigation(way, skipReloadOffer),
  ) {}

  /** Ends without sending anything when the user says no. Fails when the gateway has refused. */
  async send<Order, Answer>(application: AfterSalesRequest<Order, Answer>): Promise<void> {
    const { agreement } = application;
    const isPageActive = this.watchPage();
    let agreed = agreement?.termsOf(agreement.order);
    if (agreement && !(await this.ask(application, agreement.order))) return;
    while (isPageActive()) {
      const result = await this.sendAs(application, agreed, isPageActive);
      if (result?.kind !== 'changed') return this.end(application, result, isPageActive);
      if (!isPageActive()) break;
      agreement?.showChange?.(result.order);
      if (!(await this.ask(application, result.order, agreed))) return;
      agreed = agreement?.termsOf(result.order);
    }
    await this.tellUnsent(application, '您已离开申请页面');
  }

  /** The order is asked first: since the page was opened, its fees may have grown and its tickets be gone. */
  private sendAs<Order, Answer>(
    { orderId, message, loadOrder, isStillPossible, agreement, request }: AfterSalesRequest<Order, Answer>,
    agreed: AfterSalesTerms | undefined,
    isPageActive: () => boolean,
  ): Promise<RequestResult<Order, Answer> | undefined> {
    const ending$ = defer(() =>
      this.requests.send<Order, Answer>({
        orderId,
        loadOrder: () => loadOrder(skipErrorPopup('all')).pipe(this.untilUserChange()),
        isStillPossible,
        // Who has left meanwhile may have changed their mind.
        isAgreed: order =>
          isPageActive() && (!agreement || !agreed || areSameTerms(agreement.termsOf(order), agreed)),
        request: order => request(order).pipe(this.untilUserChange()),
      }),
    );
    return this.forThisUser(() => this.loading.cover(message, ending$), undefined);
  }

  private async end<Order, Answer>(
    application: AfterSalesRequest<Order, Answer>,
    result: Exclude<RequestResult<Order, Answer>, { kind: 'changed' }> | undefined,
    isPageActive: () => boolean,
  ): Promise<void> {
    const { name, orderUrl } = application;
    const isOver = result?.kind === 'answered' || result?.kind === 'unsure' || result?.kind === 'overtaken';
    if (isOver) application.forget?.();
    switch (result?.kind) {
      case 'answered':
        // The user may have gone elsewhere since, and has to know all the same.
        if (this.isInView(orderUrl)) return this.refresh.refresh();
        if (isPageActive() && (await this.showOutcome(application, result.answer))) return;
        return this.tell(`${name}申请已提交`, orderUrl, isPageActive());
      case 'unsure':
        return this.tell(`未收到${name}申请的结果，请先查看订单，避免重复申请`, orderUrl, isPageActive());
      case 'running':
        return void this.toast.showToast(`${name}申请正在提交，请稍候`);
      case 'unasked':
        return this.alert.showMessageAlert(`暂时无法查询订单，${name}申请未提交，请稍后重试`);
      case 'overtaken':
        this.refresh.refresh();
        if (!isPageActive()) return this.tellUnsent(application, '订单状态已变化');
        void this.toast.showToast('订单状态已变化，请查看后再操作');
        return this.showOrder(orderUrl);
    }
  }

  private showOutcome<Order, Answer>(
    { showOutcome }: AfterSalesRequest<Order, Answer>,
    answer: Answer,
  ): Promise<boolean> {
    return this.forThisUser(() => this.navigate(() => showOutcome(answer), true), true);
  }

  /** 取消, the way back and a tap beside the window mean no. */
  private async ask<Order>(
    { name, agreement }: Pick<AfterSalesRequest<Order, unknown>, 'agreement' | 'name'>,
    order: Order,
    before?: AfterSalesTerms,
  ): Promise<boolean> {
    if (!agreement) return true;
    const question = {
      title: before ? `费用已变化，是否仍要${name}？` : `确定${name}？`,
      message: termsMessage(agreement.termsOf(order), before),
      cssClass: 'mvr-terms',
      okText: `确定${name}`,
    };
    return this.forThisUser(() => this.alert.ask(question), false);
  }

  /** The next user has nothing to hear of it: `otherwise` is the answer that ends it without a word. */
  private forThisUser<T>(step: () => ObservableInput<T>, otherwise: T): Promise<T> {
    return firstValueFrom(defer(step).pipe(this.untilUserChange()), { defaultValue: otherwise });
  }

  /**
   * Whoever isn't led on, because nobody knows the outcome or because they have left, finds it in the order. On the page
   * of the application there is nothing else to do; elsewhere they may be filling something in, and can stay.
   */
  private async tell(message: string, orderUrl: string, isPageActive: boolean): Promise<void> {
    this.refresh.refresh();
    if (!this.isInView(orderUrl)) await this.offerOrder(message, orderUrl, isPageActive);
  }

  /** Whoever has said yes and left takes the application for sent. */
  private tellUnsent(
    { name, orderUrl }: Pick<AfterSalesRequest<unknown, unknown>, 'name' | 'orderUrl'>,
    reason: string,
  ): Promise<void> {
    const message = `${reason}，${name}申请未提交`;
    return this.isInView(orderUrl)
      ? this.alert.showMessageAlert(message)
      : this.offerOrder(message, orderUrl, false);
  }

  private offerOrder(message: string, orderUrl: string, isPageActive: boolean): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      message,
      noText: '知道了',
      okText: '查看订单',
      isSingleButton: isPageActive,
      backdropDismiss: !isPageActive,
      okCallback: () => void this.showOrder(orderUrl),
    });
  }

  private async showOrder(orderUrl: string): Promise<void> {
    await this.navigate(() => this.router.backToOrder(orderUrl));
  }

  /** Whoever looks at the order sees there what has become of it, wherever it was opened from. */
  private isInView(orderUrl: string): boolean {
    const [shown, order] = [this.router.getCurrentUrl(), orderUrl].map(address =>
      segmentsOf(address).slice(-2).join('/'),
    );
    return shown === order;
  }
}
