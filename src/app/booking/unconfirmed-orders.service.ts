import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, firstValueFrom, map, of, switchMap } from 'rxjs';
import { unconfirmedOrdersKey } from '@app/core/constants/storage-keys';
import { AlertService, type CustomAlertOptions } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isExpiredLogin } from '@app/core/http/app-error';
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
  confirmListed,
  isUnconfirmed,
  knownOrderOf,
  marksOf,
  recentOrders,
  checkDuplicate,
} from './order-fingerprint';

/**
 * Stores the orders that this user has sent in the last hour on the device. If the result of one is unknown,
 * the same trip isn't booked twice after a reload, in another tab, or from another page of the app.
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

  /**
   * Stores an order as unconfirmed just before it is sent. If its result stays unknown and the user books the
   * same trip again, `settle` first looks for this order in the order list.
   */
  keep(fingerprint: OrderFingerprint): Promise<void> {
    const now = Date.now();
    return this.change(sent => [...recentOrders(sent, now), { since: now, marks: marksOf(fingerprint) }]);
  }

  /** Confirms the latest unconfirmed order for this trip, because its result is known. Earlier ones stay. */
  end(fingerprint: OrderFingerprint): Promise<void> {
    return this.changeLatest(fingerprint, knownOrderOf);
  }

  /** Called when the order is placed, so that `endById` can find it later. */
  rememberId(orderId: string, fingerprint: OrderFingerprint): void {
    void this.changeLatest(fingerprint, sent => [{ ...sent, orderId }]);
  }

  /**
   * Called when the user has paid the order or leaves its pay page, and so knows about the order. If the user
   * books the same trip again, the app then sends a new order instead of opening this one.
   */
  endById(orderId: string): void {
    void this.change(orders => {
      const found = orders.find(sent => isSameId(sent.orderId, orderId));
      return found ? orders.flatMap(sent => (sent === found ? knownOrderOf(sent) : sent)) : orders;
    });
  }

  /**
   * Called before an order is sent; emits true if it may be sent. If the user has ordered the same trip
   * before and no response came, looks for that earlier order in the order list. If it is there, opens it and
   * emits false. If not, asks the user whether to order again, and emits true if they want to. `detailPath`
   * is a path part such as "hotel-detail".
   */
  settle(fingerprint: OrderFingerprint, detailPath: string): Observable<boolean> {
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

  /** Called if no response to the order request came. Shows a message with a button to the order list. */
  showMessage(): Promise<void> {
    return this.offerOrderList({ message: '未收到预订结果。请先查看订单，避免重复预订' });
  }

  private async openOrAsk(
    check: DuplicateCheck,
    fingerprint: OrderFingerprint,
    detailPath: string,
    listed: readonly OrderListItem[] = [],
  ): Promise<boolean> {
    if (check === 'ask') return this.askToOrderAgain();
    if (check === 'unsure') {
      await this.offerOrderList({
        title: '上次的订单可能已提交',
        message: '暂时查不到上次预订的结果，本次订单未提交，请稍后重试',
      });
      return false;
    }
    const isFree = check === 'free';
    // If the order list contains the earlier order for this trip, open that order instead of sending a new
    // one. If its page doesn't open, the device keeps the order as unconfirmed. The next tap on the submit
    // button then looks for it again.
    const isSettled =
      isFree || (await this.loading.coverNavigation(() => this.centre.openOrder(detailPath, check.placed)));
    if (isSettled) await this.change(sent => confirmListed(fingerprint, sent, Date.now(), listed));
    return isFree;
  }

  /**
   * Asks the user whether to order again. The earlier order isn't in the order list, but the gateway may
   * still be creating it.
   */
  private askToOrderAgain(): Promise<boolean> {
    return new Promise<boolean>(answer => {
      let isConfirmed = false;
      void this.offerOrderList({
        message: '您不久前提交过相同行程，暂未查到结果。继续下单可能重复预订',
        noText: '继续下单',
        noCallback: () => void (isConfirmed = true),
        closed: () => answer(isConfirmed),
      });
    });
  }

  /** Shows a message with a button to the order list. */
  async offerOrderList(options: CustomAlertOptions): Promise<void> {
    const orderCentre = await firstValueFrom(this.centre.address$);
    await this.alert.showAlertWithCustomOptions({
      title: '订单可能已提交',
      noText: '知道了',
      okText: '查看订单',
      okCallback: () => void this.router.navigateRoot(orderCentre),
      ...options,
    });
  }

  /**
   * Loads the latest orders of all products and states. Throws if the session has expired, and emits
   * undefined after any other error.
   */
  private loadLatestOrders(): Observable<readonly OrderListItem[] | undefined> {
    const orders$ = this.userOrders.getOrders({ pageSize: 50 }, undefined, skipErrorPopup('all'));
    return this.loading.cover('正在查询订单...', orders$).pipe(
      map(({ orders }) => orders ?? []),
      catchError((error: unknown) => {
        this.logger.warn('getOrders', error);
        if (isExpiredLogin(error)) throw error;
        return of(undefined);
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
    return this.change(orders => {
      const latest = orders
        .filter(isUnconfirmed)
        .filter(sent => String(sent.marks) === marks)
        .at(-1);
      return orders.flatMap(sent => (sent === latest ? edit(latest) : sent));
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
