import { inject } from '@angular/core';
import { type Observable, type ObservableInput, defer, firstValueFrom } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { injectWatchPlace } from '@app/core/navigation/watch-place';
import { untilNextUser } from '@app/core/session/user-state';
import { type ApplicationTerms, areSameTerms, termsMessage } from './application-terms';
import { OrderRequests, type RequestEnding } from './order-requests';

/** A refund, a change or whatever else is asked for an order. */
export interface OrderApplication<Order, Answer> {
  orderId: string;
  /** The page of the order. */
  orderAddress: string;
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
  termsOf: (order: Order) => ApplicationTerms;
  /** Has the page show the order with the new costs. */
  showChange?: (order: Order) => void;
}

/** Sends an application for an order once, as the user has agreed to it, and leads to what came of it. Needs `inject`. */
export class OrderApplications {
  private readonly requests = inject(OrderRequests);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly watchPlace = injectWatchPlace();
  private readonly ofThisUser = untilNextUser();

  /** A page that is not left by accident leads on in its own way. */
  constructor(
    private readonly leadOn: LoadingService['coverWay'] = (way, isToldByCaller) =>
      this.loading.coverWay(way, isToldByCaller),
  ) {}

  /** Ends without sending anything when the user says no. Fails when the gateway has refused. */
  async send<Order, Answer>(application: OrderApplication<Order, Answer>): Promise<void> {
    const { agreement } = application;
    const isHere = this.watchPlace();
    let agreed = agreement?.termsOf(agreement.order);
    if (agreement && !(await this.ask(application, agreement.order))) return;
    while (isHere()) {
      const ending = await this.sendAs(application, agreed, isHere);
      if (ending?.how !== 'changed') return this.end(application, ending, isHere);
      if (!isHere()) break;
      agreement?.showChange?.(ending.order);
      if (!(await this.ask(application, ending.order, agreed))) return;
      agreed = agreement?.termsOf(ending.order);
    }
    await this.tellUnsent(application, '您已离开申请页面');
  }

  /** The order is asked first: since the page was opened, its fees may have grown and its tickets be gone. */
  private sendAs<Order, Answer>(
    { orderId, message, loadOrder, isStillPossible, agreement, request }: OrderApplication<Order, Answer>,
    agreed: ApplicationTerms | undefined,
    isHere: () => boolean,
  ): Promise<RequestEnding<Order, Answer> | undefined> {
    const ending$ = defer(() =>
      this.requests.send<Order, Answer>({
        orderId,
        loadOrder: () => loadOrder(withOwnWords('all')).pipe(this.ofThisUser()),
        isStillPossible,
        // Who has left meanwhile may have changed their mind.
        isAgreed: order =>
          isHere() && (!agreement || !agreed || areSameTerms(agreement.termsOf(order), agreed)),
        request: order => request(order).pipe(this.ofThisUser()),
      }),
    );
    return this.forThisUser(() => this.loading.cover(message, ending$), undefined);
  }

  private async end<Order, Answer>(
    application: OrderApplication<Order, Answer>,
    ending: Exclude<RequestEnding<Order, Answer>, { how: 'changed' }> | undefined,
    isHere: () => boolean,
  ): Promise<void> {
    const { name, orderAddress } = application;
    const isOver = ending?.how === 'answered' || ending?.how === 'unsure' || ending?.how === 'overtaken';
    if (isOver) application.forget?.();
    switch (ending?.how) {
      case 'answered':
        // The user may have gone elsewhere since, and has to know all the same.
        if (this.isInView(orderAddress)) return this.refresh.refresh();
        if (isHere() && (await this.showOutcome(application, ending.answer))) return;
        return this.tell(`${name}申请已提交`, orderAddress, isHere());
      case 'unsure':
        return this.tell(`未收到${name}申请的结果，请先查看订单，避免重复申请`, orderAddress, isHere());
      case 'running':
        return void this.toast.showToast(`${name}申请正在提交，请稍候`);
      case 'unasked':
        return this.alert.showMessageAlert(`暂时无法查询订单，${name}申请未提交，请稍后重试`);
      case 'overtaken':
        this.refresh.refresh();
        if (!isHere()) return this.tellUnsent(application, '订单状态已变化');
        void this.toast.showToast('订单状态已变化，请查看后再操作');
        return this.showOrder(orderAddress);
    }
  }

  private showOutcome<Order, Answer>(
    { showOutcome }: OrderApplication<Order, Answer>,
    answer: Answer,
  ): Promise<boolean> {
    return this.forThisUser(() => this.leadOn(() => showOutcome(answer), true), true);
  }

  /** 取消, the way back and a tap beside the window mean no. */
  private async ask<Order>(
    { name, agreement }: Pick<OrderApplication<Order, unknown>, 'agreement' | 'name'>,
    order: Order,
    before?: ApplicationTerms,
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
    return firstValueFrom(defer(step).pipe(this.ofThisUser()), { defaultValue: otherwise });
  }

  /**
   * Whoever isn't led on, because nobody knows the outcome or because they have left, finds it in the order. On the page
   * of the application there is nothing else to do; elsewhere they may be filling something in, and can stay.
   */
  private async tell(message: string, orderAddress: string, isHere: boolean): Promise<void> {
    this.refresh.refresh();
    if (!this.isInView(orderAddress)) await this.offerOrder(message, orderAddress, isHere);
  }

  /** Whoever has said yes and left takes the application for sent. */
  private tellUnsent(
    { name, orderAddress }: Pick<OrderApplication<unknown, unknown>, 'name' | 'orderAddress'>,
    reason: string,
  ): Promise<void> {
    const message = `${reason}，${name}申请未提交`;
    return this.isInView(orderAddress)
      ? this.alert.showMessageAlert(message)
      : this.offerOrder(message, orderAddress, false);
  }

  private offerOrder(message: string, orderAddress: string, isHere: boolean): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      message,
      noText: '知道了',
      okText: '查看订单',
      isSingleButton: isHere,
      backdropDismiss: !isHere,
      okCallback: () => void this.showOrder(orderAddress),
    });
  }

  private async showOrder(orderAddress: string): Promise<void> {
    await this.leadOn(() => this.router.backToOrder(orderAddress));
  }

  /** Whoever looks at the order sees there what has become of it, wherever it was opened from. */
  private isInView(orderAddress: string): boolean {
    const [shown, order] = [this.router.getCurrentUrl(), orderAddress].map(address =>
      segmentsOf(address).slice(-2).join('/'),
    );
    return shown === order;
  }
}
