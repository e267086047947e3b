import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { forkJoin, map, of, switchMap, take, timer } from 'rxjs';
import { MenuService } from '@app/core/common/menu.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { OrderProductType } from '@app/core/constants';
import { AuthService, IntlHiddenCorpId } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { PagedList, type PageRequest } from '@app/shared/ui/paged-list/paged-list';
import { injectOrderPages } from '../order-pages';
import type { OrderCategory, OrderListItem } from '../records';

export interface BookingDay {
  /** "YYYY-MM-DD" */
  day: string;
  orders: OrderListItem[];
}

/** Returns one group for each day of booking, in the order in which the days first appear. */
function groupByBookingDay(orders: readonly OrderListItem[]): BookingDay[] {
  const days = new Map<string, OrderListItem[]>();
  for (const order of orders) {
    const day = DateUtils.getYearMmDd(order.bookingTime);
    days.set(day, [...(days.get(day) ?? []), order]);
  }
  return [...days].map(([day, sameDay]) => ({ day, orders: sameDay }));
}

/**
 * How long the order list waits before it loads the tab that the user has chosen, in milliseconds. If the
 * user taps through several tabs, only the last one is loaded.
 */
const pause = 500;

/** Loads the order list for the chosen category, such as unpaid orders. */
@Injectable() // provided by the page
export class OrderPageService {
  private readonly loadOrders = injectOrderPages();
  private readonly auth = inject(AuthService);

  private readonly chosen = signal<OrderCategory | ''>('');
  private wait = 0;
  readonly category = this.chosen.asReadonly();

  readonly list = new PagedList<OrderListItem, unknown[]>(request => this.load(request));
  readonly days = computed(() => groupByBookingDay(this.list.rows()));

  private readonly canUseCars = toSignal(inject(MenuService).isProductAvailable(OrderProductType.car));
  readonly isCarAvailable = computed(
    () => !!this.canUseCars() && ['', 'RefundOrCancel'].includes(this.chosen()),
  );

  constructor() {
    onUserChange(() => this.list.clear());
    // Reload the list after the user has paid, cancelled or refunded an order on another page.
    inject(RefreshService)
      .getRefresh(this.list)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.list.refresh());
  }

  choose(category: OrderCategory | ''): void {
    this.chosen.set(category);
    this.wait = this.list.isNew() ? 0 : pause;
    this.list.clear();
    this.list.refresh();
  }

  /** Searches the orders. The current ones stay in view until the matching ones have loaded. */
  search(keyword = ''): void {
    if (keyword !== this.list.keyword() || this.list.error()) this.list.refresh(keyword);
  }

  private load({ keyword, after }: PageRequest<unknown[]>) {
    const filter = { queryCategory: this.chosen() || null, ...(keyword && { keyword }) };
    const wait = this.wait;
    this.wait = 0;
    return (wait ? timer(wait) : of(0)).pipe(
      switchMap(() => forkJoin([this.loadOrders(filter, after), this.auth.loginUserInfo.pipe(take(1))])),
      map(([{ orders, next }, { corpId }]) => ({
        rows: orders.filter(({ bizType }) => bizType !== 'IntFlight' || corpId !== IntlHiddenCorpId),
        next,
      })),
    );
  }
}
