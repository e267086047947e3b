import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, catchError, defer, firstValueFrom, map, of, switchMap } from 'rxjs';
import { unconfirmedOrdersKey } from '@app/core/constants/storage-keys';
import { AlertService, type CustomAlertOptions } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isExpiredLogin, isUnsent } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { PageDataService } from '@app/core/session/page-data.service';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem } from '@app/mine/orders/records';
import { OrderCentreService } from './order-centre.service';
import {
  type UnconfirmedOrder,
  type OrderFingerprint,
  type DuplicateCheck,
  type SentOrder,
  matchListed,
  isUnconfirmed,
  knownOrderOf,
  marksOf,
  recentOrders,
  withUnknownPayment,
  checkDuplicate,
} from './order-fingerprint';

/**
 * Stores the orders that this user has sent in the last hour on the device. If the response to one is lost, the
 * same trip isn't booked twice: not by another tap, nor after a restart, nor in another browser tab.
 *
 * "Orders without a response" in docs/products.md lists the states of an order, and what a tap on the submit
 * button does in each.
 */
@Injectable({ providedIn: 'root' })
export class UnconfirmedOrdersService {
  private readonly logger = getLogger('UnconfirmedOrdersService');
  private readonly pageData = inject(PageDataService);
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private lastChange = Promise.resolve();

  /** Stores an order as unconfirmed. Called just before it is sent: its response may get lost. */
  addUnconfirmed(fingerprint: OrderFingerprint): Promise<void> {
    const now = Date.now();
    return this.change(sent => [...recentOrders(sent, now), { since: now, marks: marksOf(fingerprint) }]);
  }

  /**
   * Called if the gateway has refused the latest order for this trip, or if that was never sent or has got no
   * seats. The user can then order the trip again. Earlier orders for it stay unconfirmed.
   */
  markFailed(fingerprint: OrderFingerprint): Promise<void> {
    return this.changeLatest(fingerprint, knownOrderOf);
  }

  /** Called when the gateway has placed the order. The order stays unconfirmed until the user has seen it. */
  saveOrderId(orderId: string, fingerprint: OrderFingerprint): void {
    void this.changeLatest(fingerprint, sent => [{ ...sent, orderId }]);
  }

  /**
   * Called when a page has shown the order or its successful payment. If the user books the same trip again, the app
   * then sends a new order instead of opening this one. `isPaid` is false if the page shows the order as unpaid:
   * after a payment without a response, it then stays unconfirmed.
   */
  markKnown(orderId: string, isPaid = true): void {
    void this.changeById(orderId, sent => (sent.isPaymentUnknown && !isPaid ? [sent] : knownOrderOf(sent)));
  }

  /** Called after a payment without a response: the gateway may still be processing it. */
  markPaymentUnknown(orderId: string): void {
    void this.change(orders =>
      orders.map(sent => (isSameId(sent.orderId, orderId) ? withUnknownPayment(sent) : sent)),
    );
  }

  /**
   * Called before an order is sent; emits true if it may be sent. If an earlier order for the same trip is
   * unconfirmed, opens that one or asks the user whether to order again. `detailPath` is a path part such as
   * "hotel-detail".
   */
  preventDuplicate(fingerprint: OrderFingerprint, detailPath: string): Observable<boolean> {
    return defer(() => this.read()).pipe(
      switchMap(sent => {
        if (checkDuplicate(fingerprint, sent, Date.now()) === 'free') return of(true);
        return this.loadLatestOrders().pipe(
          switchMap(listed =>
            this.openOrAsk(
              checkDuplicate(fingerprint, sent, Date.now(), listed),
              fingerprint,
              detailPath,
              listed,
            ),
          ),
        );
      }),
    );
  }

  /** Called if the phone had no network when the user wanted to order. */
  showUnsent(): Promise<void> {
    return this.alert.showMessageAlert('没有网络，订单未提交，请联网后重试');
  }

  /** Called if no response to the order request came. Shows a message with a button to the order list. */
  showNoResponse(): Promise<void> {
    return this.offerOrderList({ message: '未收到提交结果，请先查看订单，避免产生重复订单' });
  }

  private async openOrAsk(
    check: DuplicateCheck,
    fingerprint: OrderFingerprint,
    detailPath: string,
    listed?: readonly OrderListItem[],
  ): Promise<boolean> {
    // Store the id before the order's page opens: the page calls `markKnown` with it.
    if (listed) void this.change(sent => matchListed(fingerprint, sent, Date.now(), listed));
    if (check === 'free') return true;
    if (check === 'ask') return this.askToOrderAgain();
    // Open the earlier order for this trip instead of sending a new one. Its page may fail to load it.
    void this.changeById(check.placed, sent => [{ ...sent, openings: (sent.openings ?? 0) + 1 }]);
    await this.loading.coverNavigation(() => this.centre.openOrder(detailPath, check.placed));
    return false;
  }

  /**
   * Asks the user whether to order again. The earlier order isn't in the order list, but the gateway may
   * still be creating it. Or the order list or the order's page can't be loaded.
   */
  private askToOrderAgain(): Promise<boolean> {
    return new Promise<boolean>(answer => {
      let isConfirmed = false;
      void this.offerOrderList({
        message: '您不久前提交过相同行程的订单，暂未查到结果。继续下单可能产生重复订单',
        noText: '继续下单',
        noCallback: () => void (isConfirmed = true),
        closed: () => answer(isConfirmed),
      });
    });
  }

  /** Shows a message with a button to the order list. */
  async offerOrderList(options: CustomAlertOptions): Promise<void> {
    const orderCentre = await firstValueFrom(this.centre.url$);
    await this.alert.showAlertWithCustomOptions({
      title: '订单可能已提交',
      noText: '知道了',
      okText: '查看订单',
      okCallback: () => void this.router.navigateRoot(orderCentre),
      ...options,
    });
  }

  /**
   * Loads the latest orders of all products and states. Throws if the session has expired. If the phone has no
   * network, says so and emits nothing, so that no order is sent. Emits undefined after any other error.
   */
  private loadLatestOrders(): Observable<readonly OrderListItem[] | undefined> {
    const orders$ = this.userOrders.getOrders({ pageSize: 50 }, undefined, skipErrorPopup('all'));
    return this.loading.cover('正在查询订单...', orders$).pipe(
      map(({ orders }) => orders ?? []),
      catchError((error: unknown) => {
        this.logger.warn('getOrders', error);
        if (isExpiredLogin(error)) throw error;
        if (!isUnsent(error)) return of(undefined);
        void this.showUnsent();
        return EMPTY;
      }),
    );
  }

  private async read(): Promise<readonly SentOrder[]> {
    await this.lastChange;
    return this.stored();
  }

  private stored(): Promise<readonly SentOrder[]> {
    const stored$ = this.pageData.get<readonly SentOrder[]>(unconfirmedOrdersKey);
    return firstValueFrom(stored$.pipe(map(sent => sent ?? [])));
  }

  /** Replaces the latest unconfirmed order for this trip. */
  private changeLatest(
    fingerprint: OrderFingerprint,
    edit: (latest: UnconfirmedOrder) => readonly SentOrder[],
  ): Promise<void> {
    const marks = String(marksOf(fingerprint));
    return this.changeOne(sent => String(sent.marks) === marks, edit);
  }

  private changeById(
    orderId: string,
    edit: (found: UnconfirmedOrder) => readonly SentOrder[],
  ): Promise<void> {
    return this.changeOne(sent => isSameId(sent.orderId, orderId), edit);
  }

  /** Replaces the latest unconfirmed order for which `isWanted` returns true. */
  private changeOne(
    isWanted: (sent: UnconfirmedOrder) => boolean,
    edit: (found: UnconfirmedOrder) => readonly SentOrder[],
  ): Promise<void> {
    return this.change(orders => {
      const found = orders.filter(isUnconfirmed).filter(isWanted).at(-1);
      return found ? orders.flatMap(sent => (sent === found ? edit(found) : sent)) : orders;
    });
  }

  /** Changes the stored orders, one change at a time: a parallel one could restore a removed order. */
  private change(edit: (sent: readonly SentOrder[]) => readonly SentOrder[]): Promise<void> {
    return (this.lastChange = this.lastChange.then(async () => {
      const orders = await this.stored();
      const changed = edit(orders);
      if (changed === orders) return;
      await firstValueFrom(this.pageData.set(unconfirmedOrdersKey, changed), { defaultValue: undefined });
    }));
  }
}
