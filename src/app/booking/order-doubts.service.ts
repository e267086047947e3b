import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, firstValueFrom, map, of } from 'rxjs';
import { orderDoubtsKey } from '@app/core/constants/storage-keys';
import { AlertService, type CustomAlertOptions } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { digest } from '@app/core/session/storage.service';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem, OrderListQuery } from '@app/mine/orders/records';
import { OrderCentreService } from './order-centre.service';
import { type OrderWish, isOrderOf, tripTextOf } from './order-wish';
import { plainName } from './same-people';

/** The gateway may be at work for minutes, and its order waits half an hour for the payment. */
const lifeMs = 30 * 60_000;

/** When each doubt ends by itself. Its name tells the trip and one person apart from others, but nobody can read it. */
type Doubts = Record<string, number>;

const marksOf = ({ trip, people }: OrderWish): string[] =>
  people.flatMap(names =>
    names.flatMap(name => (name ? digest(`${tripTextOf(trip)}|${plainName(name)}`) : [])),
  );

/**
 * Orders that went out, and of which the user hasn't heard yet what became of them. Each doubt is about one trip of the
 * same people. The device keeps it for its user, so that nobody books twice after a reload or in another tab either.
 */
@Injectable({ providedIn: 'root' })
export class OrderDoubts {
  private readonly logger = getLogger('OrderDoubts');
  private readonly pageData = inject(PageDataService);
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private lastChange = Promise.resolve();

  /** Before the order goes out: whoever leaves, or loads the app anew, must not place it again unasked. */
  keep(wish: OrderWish): Promise<void> {
    return this.change(doubts => {
      for (const mark of marksOf(wish)) doubts[mark] = Date.now() + lifeMs;
    });
  }

  /** The user knows what became of the order, or wants another one all the same. */
  end(wish: OrderWish): Promise<void> {
    return this.change(doubts => {
      for (const mark of marksOf(wish)) delete doubts[mark];
    });
  }

  async has(wish: OrderWish): Promise<boolean> {
    await this.lastChange;
    const doubts = await this.read();
    return marksOf(wish).some(mark => mark in doubts);
  }

  /**
   * Whether this may be ordered. An order in doubt that is found is opened: `segment` names the product's orders in
   * addresses. Otherwise the user decides.
   */
  settle(wish: OrderWish, segment: string): Observable<boolean> {
    return defer(async () => {
      if (!(await this.has(wish))) return true;
      const placed = await this.find(wish);
      if (!placed) return this.askAgain(wish);
      await this.end(wish);
      await this.centre.openOrder(segment, placed.id);
      return false;
    });
  }

  /** No answer came: only the order centre can tell. */
  tell(): Promise<void> {
    return this.show({ message: '未收到预订结果。请先查看订单，避免重复预订' });
  }

  /** The order isn't to be found, but the gateway may still be at work on it: the user decides. */
  async askAgain(wish: OrderWish): Promise<boolean> {
    const isWanted = await new Promise<boolean>(answer => {
      let isConfirmed = false;
      void this.show({
        message: '暂未查到该订单，可能仍在处理中。请先查看订单，避免重复预订',
        noText: '继续下单',
        noCallback: () => void (isConfirmed = true),
        closed: () => answer(isConfirmed),
      });
    });
    if (isWanted) await this.end(wish);
    return isWanted;
  }

  private async show(options: CustomAlertOptions): Promise<void> {
    const orderCentre = await firstValueFrom(this.centre.address$);
    await this.alert.showAlertWithCustomOptions({
      title: '订单可能已提交',
      okText: '查看订单',
      okCallback: () => void this.router.navigateRoot(orderCentre),
      ...options,
    });
  }

  /** The user's unpaid orders can tell. */
  private find(wish: OrderWish): Promise<OrderListItem | undefined> {
    const query: OrderListQuery = { pageSize: 50, queryCategory: 'UnPaid' };
    const orders$ = this.userOrders.getOrders(query, undefined, withOwnWords('all'));
    return firstValueFrom(
      this.loading.cover('正在查询订单...', orders$).pipe(
        map(({ orders = [] }) => orders.find(order => isOrderOf(order, wish))),
        catchError((error: unknown) => {
          this.logger.warn('getOrders', error);
          return of(undefined);
        }),
      ),
    );
  }

  private async read(): Promise<Doubts> {
    const stored = await firstValueFrom(this.pageData.get<Doubts>(orderDoubtsKey));
    return Object.fromEntries(Object.entries(stored ?? {}).filter(([, until]) => until > Date.now()));
  }

  /** One after the other, or the later one would bring back what the earlier one has removed. */
  private change(edit: (doubts: Doubts) => void): Promise<void> {
    return (this.lastChange = this.lastChange.then(async () => {
      const doubts = await this.read();
      edit(doubts);
      await firstValueFrom(this.pageData.set(orderDoubtsKey, doubts), { defaultValue: undefined });
    }));
  }
}
