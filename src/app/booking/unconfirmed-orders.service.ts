import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, catchError, defer, firstValueFrom, map, of, switchMap } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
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
import type { OrderPayResult } from '@app/payment/order-payment';
import { isRunning } from '@app/payment/outcome/outcome';
import { OrderCentreService } from './order-centre.service';
import {
  type OrderFingerprint,
  type SentOrder,
  earlierOrderIdOf,
  isAbout,
  marksOf,
  matchListed,
  recentOrders,
  unconfirmedFor,
} from './order-fingerprint';

const { BUSY, CLOSED, FAIL, SUCCESS } = PaymentResultStatus;
const endedPayments: readonly string[] = [CLOSED, FAIL, SUCCESS];

/**
 * Stores the orders that this user has sent in the last hour on the device. While the user doesn't know one of them,
 * for example because its response got lost, the app asks before it orders the same trip again: also after a restart,
 * and in another browser tab. See "One question before a second order" in docs/products.md.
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
    const order: SentOrder = { since: now, marks: marksOf(fingerprint), unconfirmed: 'order' };
    return this.change(sent => [...recentOrders(sent, now), order]);
  }

  /**
   * Called if the gateway has refused the latest order for this trip, or if that was never sent or has got no
   * seats. Earlier orders for the trip stay unconfirmed. With its `orderId`, an order without seats isn't taken for one
   * of them in the order list.
   */
  markFailed(fingerprint: OrderFingerprint, orderId?: string): Promise<void> {
    return this.changeLatest(fingerprint, (sent, isLatest) =>
      isLatest ? { ...sent, orderId: orderId ?? sent.orderId, unconfirmed: undefined } : sent,
    );
  }

  /**
   * Called when the gateway has placed the order; for trains, only once it holds the seats, and for domestic flights,
   * once they are booked or being booked. The order stays unconfirmed until the user has seen it. Earlier orders for
   * the trip don't: the app has asked the user about them before it sent this one.
   */
  saveOrderId(orderId: string, fingerprint: OrderFingerprint): void {
    void this.changeLatest(fingerprint, (sent, isLatest) =>
      isLatest ? { ...sent, orderId } : { ...sent, unconfirmed: undefined },
    );
  }

  /**
   * Called when a page has loaded the order, or shows its successful payment. If a payment may still succeed, the
   * order stays unconfirmed until a page shows it as paid.
   */
  markKnown(orderId: string, isPaid = true): void {
    this.changeById(orderId, sent =>
      sent.unconfirmed === 'payment' && !isPaid ? sent : { ...sent, unconfirmed: undefined },
    );
  }

  /** Called after a payment, before the next page opens: the payment may still be running. */
  savePayment(orderId: string, result: OrderPayResult | undefined): void {
    if (result?.kind === 'unsure') this.savePaymentStatus(orderId, BUSY);
    if (result?.kind === 'personal' && isRunning(result.status))
      this.savePaymentStatus(orderId, result.status);
  }

  /** Called with the status that a result page shows. */
  savePaymentStatus(orderId: string, status: string): void {
    this.changeById(orderId, sent =>
      endedPayments.includes(status)
        ? { ...sent, unconfirmed: undefined }
        : // An order that had to be authorised may be paid hours after it was sent.
          { ...sent, unconfirmed: 'payment', since: Date.now() },
    );
  }

  /**
   * Called before an order is sent; emits true if it may be sent. If an earlier order for the same trip is
   * unconfirmed, asks the user first. `detailPath` is a path part such as "hotel-detail".
   */
  preventDuplicate(fingerprint: OrderFingerprint, detailPath: string): Observable<boolean> {
    const unconfirmed$ = defer(async () => unconfirmedFor(fingerprint, await this.read(), Date.now()));
    return unconfirmed$.pipe(
      switchMap(({ length }) =>
        length
          ? this.loadLatestOrders().pipe(
              // Store the ids before an order's page opens: the page calls `markKnown` with its id.
              switchMap(listed => this.change(sent => matchListed(fingerprint, sent, Date.now(), listed))),
              switchMap(() => unconfirmed$),
              switchMap(unconfirmed => this.askIfUnconfirmed(unconfirmed, detailPath)),
            )
          : of(true),
      ),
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

  /** Emits true if the order list shows that the earlier orders were cancelled, or if the user wants another order. */
  private askIfUnconfirmed(unconfirmed: readonly SentOrder[], detailPath: string): Promise<boolean> {
    if (!unconfirmed.length) return Promise.resolve(true);
    const orderId = earlierOrderIdOf(unconfirmed);
    return new Promise<boolean>(answer => {
      let isConfirmed = false;
      void this.offerOrderList({
        message: '您不久前提交过相同行程的订单，暂未查到结果。继续下单可能产生重复订单',
        noText: '继续下单',
        noCallback: () => void (isConfirmed = true),
        closed: () => answer(isConfirmed),
        ...(orderId && {
          title: '订单已提交',
          message: '您不久前提交过相同行程的订单，请先查看。继续下单将生成新订单',
          okCallback: () =>
            void this.loading.coverNavigation(() => this.centre.openOrder(detailPath, orderId)),
        }),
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
      okCallback: () => void this.loading.coverNavigation(() => this.router.navigateRoot(orderCentre)),
      ...options,
    });
  }

  /**
   * Loads the latest orders of all products and states. Throws if the session has expired. If the phone has no
   * network, says so and emits nothing, so that no order is sent. Emits an empty list after any other error.
   */
  private loadLatestOrders(): Observable<readonly OrderListItem[]> {
    const orders$ = this.userOrders.getOrders({ pageSize: 50 }, undefined, skipErrorPopup('all'));
    return this.loading.cover('正在查询订单...', orders$).pipe(
      map(({ orders }) => orders ?? []),
      catchError((error: unknown) => {
        this.logger.warn('getOrders', error);
        if (isExpiredLogin(error)) throw error;
        if (!isUnsent(error)) return of([]);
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

  /** Changes the latest order for this trip, and the earlier ones of at least one of its travellers. */
  private changeLatest(
    fingerprint: OrderFingerprint,
    edit: (sent: SentOrder, isLatest: boolean) => SentOrder,
  ): Promise<void> {
    const marks = String(marksOf(fingerprint));
    return this.change(orders => {
      const latest = orders.map(sent => String(sent.marks)).lastIndexOf(marks);
      return orders.map((sent, index) =>
        index <= latest && isAbout(fingerprint, sent) ? edit(sent, index === latest) : sent,
      );
    });
  }

  private changeById(orderId: string, edit: (sent: SentOrder) => SentOrder): void {
    void this.change(orders => {
      if (orders.some(sent => isSameId(sent.orderId, orderId)))
        return orders.map(sent => (isSameId(sent.orderId, orderId) ? edit(sent) : sent));
      // The user may have opened this order from the order list, because the response to it got lost.
      const isAnyWithoutId = orders.some(sent => sent.unconfirmed && !sent.orderId);
      return isAnyWithoutId ? [...orders, edit({ since: Date.now(), marks: [], orderId })] : orders;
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
