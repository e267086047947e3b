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

/** A refund, a change or another request for an existing order. */
export interface AfterSalesRequest<Order, Answer> {
  orderId: string;
  /** Address of the order's detail page. */
  orderUrl: string;
  /** Name of the request in messages, such as "退票" in "退票申请已提交". */
  name: string;
  /** Text of the overlay that covers the page while the request is sent. */
  message: string;
  /** Loads the order again, with the current fees. Must pass `options` on to each of its HTTP requests. */
  loadOrder: (options: RequestOptions) => Observable<Order>;
  isStillPossible: (order: Order) => boolean;
  /**
   * The fees and refunded amounts that the user has to confirm in an alert. Undefined if the request is free,
   * or if the page itself has already asked the user.
   */
  agreement?: Agreement<Order>;
  request: (order: Order) => Observable<Answer>;
  /**
   * Deletes the data that the pages have stored for this refund or change. Called when it has been sent, or
   * when the order no longer allows it.
   */
  forget?: () => void;
  /** Opens the result page; returns false if it didn't open. */
  showOutcome: (answer: Answer) => Promise<boolean>;
}

export interface Agreement<Order> {
  /** The order as the page shows it. */
  order: Order;
  termsOf: (order: Order) => AfterSalesTerms;
  /** Called if the fees have changed: shows the reloaded order on the page. */
  showChange?: (order: Order) => void;
}

/**
 * Asks the user to confirm a refund or change, sends it once and opens the result page. Must be created in an
 * injection context.
 */
export class AfterSalesRequests {
  private readonly requests = inject(OrderRequestSender);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly watchPage = injectPageWatch();
  private readonly untilUserChange = takeUntilUserChange();

  /**
   * `navigate` opens the result page or the order. If the current page asks the user before they leave it, it
   * must pass a function that skips this question.
   */
  constructor(
    private readonly navigate: LoadingService['coverNavigation'] = (way, skipReloadOffer) =>
      this.loading.coverNavigation(way, skipReloadOffer),
  ) {}

  /**
   * Asks the user to confirm the fees, if there are any, and then sends the refund or change. If the user
   * doesn't confirm them, nothing is sent. Throws the business error if the gateway refuses the request.
   */
  async send<Order, Answer>(afterSales: AfterSalesRequest<Order, Answer>): Promise<void> {
    const { agreement } = afterSales;
    const isPageActive = this.watchPage();
    let agreed = agreement?.termsOf(agreement.order);
    if (agreement && !(await this.ask(afterSales, agreement.order))) return;
    while (isPageActive()) {
      const result = await this.sendIfAgreed(afterSales, agreed, isPageActive);
      if (result?.kind !== 'changed') return this.showResult(afterSales, result, isPageActive);
      if (!isPageActive()) break;
      agreement?.showChange?.(result.order);
      if (!(await this.ask(afterSales, result.order, agreed))) return;
      agreed = agreement?.termsOf(result.order);
    }
    await this.showNotSent(afterSales, '您已离开申请页面');
  }

  /**
   * Sends the refund or change if its fees are still those that the user has confirmed (`agreed`). To check
   * this, loads the order again first.
   */
  private sendIfAgreed<Order, Answer>(
    { orderId, message, loadOrder, isStillPossible, agreement, request }: AfterSalesRequest<Order, Answer>,
    agreed: AfterSalesTerms | undefined,
    isPageActive: () => boolean,
  ): Promise<RequestResult<Order, Answer> | undefined> {
    const ending$ = defer(() =>
      this.requests.send<Order, Answer>({
        orderId,
        loadOrder: () => loadOrder(skipErrorPopup()).pipe(this.untilUserChange()),
        isStillPossible,
        // If the user left the page while the order was loading, the refund or change isn't sent.
        isAgreed: order =>
          isPageActive() && (!agreement || !agreed || areSameTerms(agreement.termsOf(order), agreed)),
        request: order => request(order).pipe(this.untilUserChange()),
      }),
    );
    return this.forThisUser(() => this.loading.cover(message, ending$), undefined);
  }

  private async showResult<Order, Answer>(
    afterSales: AfterSalesRequest<Order, Answer>,
    result: Exclude<RequestResult<Order, Answer>, { kind: 'changed' }> | undefined,
    isPageActive: () => boolean,
  ): Promise<void> {
    const { name, orderUrl } = afterSales;
    const isOver = result?.kind === 'answered' || result?.kind === 'unsure' || result?.kind === 'overtaken';
    if (isOver) afterSales.forget?.();
    switch (result?.kind) {
      case 'answered':
        // If the user has gone back to the order, only reload it: its new status shows that the request was
        // sent.
        if (this.isInView(orderUrl)) return this.refresh.refresh();
        if (isPageActive() && (await this.showOutcome(afterSales, result.answer))) return;
        return this.showMessage(`${name}申请已提交`, orderUrl, isPageActive());
      case 'unsure':
        return this.showMessage(
          `未收到${name}申请的结果，请先查看订单，避免重复申请`,
          orderUrl,
          isPageActive(),
        );
      case 'running':
        return void this.toast.showToast(`${name}申请正在提交，请稍候`);
      case 'notLoaded':
        return this.alert.showMessageAlert(`暂时无法查询订单，${name}申请未提交，请稍后重试`);
      case 'overtaken':
        this.refresh.refresh();
        if (!isPageActive()) return this.showNotSent(afterSales, '订单状态已变化');
        void this.toast.showToast(`订单状态已变化，本次${name}申请未提交`);
        return this.showOrder(orderUrl);
    }
  }

  private showOutcome<Order, Answer>(
    { showOutcome }: AfterSalesRequest<Order, Answer>,
    answer: Answer,
  ): Promise<boolean> {
    return this.forThisUser(() => this.navigate(() => showOutcome(answer), true), true);
  }

  /** Asks the user to confirm the fees. Returns false after 取消, the back button or a tap beside the alert. */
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
    return this.forThisUser(() => this.alert.confirm(question), false);
  }

  /**
   * Runs `step` and returns its value. If the user signs out or switches the identity meanwhile, returns
   * `otherwise`: the next user must see no message about the request.
   */
  private forThisUser<T>(step: () => ObservableInput<T>, otherwise: T): Promise<T> {
    return firstValueFrom(defer(step).pipe(this.untilUserChange()), { defaultValue: otherwise });
  }

  /**
   * Shows a message with a button that opens the order. If the user already sees the order, only reloads it.
   * A user who has moved to another page can also close the message and stay there.
   */
  private async showMessage(message: string, orderUrl: string, isPageActive: boolean): Promise<void> {
    this.refresh.refresh();
    if (!this.isInView(orderUrl)) await this.offerOrder(message, orderUrl, isPageActive);
  }

  /** Called if the request was not sent and the user has left the refund or change form. Shows the reason. */
  private showNotSent(
    { name, orderUrl }: Pick<AfterSalesRequest<unknown, unknown>, 'name' | 'orderUrl'>,
    reason: string,
  ): Promise<void> {
    const message = `${reason}，本次${name}申请未提交`;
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

  /**
   * True if the user sees the order's detail page. Its URL starts differently in each tab of the tab bar, so
   * only the last two parts are compared: the product and the order id.
   */
  private isInView(orderUrl: string): boolean {
    const [shown, order] = [this.router.getCurrentUrl(), orderUrl].map(address =>
      segmentsOf(address).slice(-2).join('/'),
    );
    return shown === order;
  }
}
