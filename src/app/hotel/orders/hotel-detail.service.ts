import { Injectable } from '@angular/core';
import { type Observable, Subject, filter, map } from 'rxjs';
import { isSameId } from '@app/core/navigation/same-id';
import { onUserChange } from '@app/core/session/user-state';
import type { HotelOrder, HotelOrderGuest } from '../order-records';

/**
 * What the page of an order hands to the pages below it. Orders may be open in several tabs: each page reads its own,
 * by the id in its address. After a reload there is none.
 */
@Injectable({ providedIn: 'root' })
export class HotelDetailService {
  private readonly orders = new Map<string, HotelOrder>();
  private readonly refunds = new Map<string, ReadonlySet<string>>();
  private readonly refreshes = new Subject<string>();
  /** Chosen just before "guest-info" opens, with the payment mode of its order. */
  guest?: HotelOrderGuest;

  constructor() {
    onUserChange(() => {
      this.orders.clear();
      this.refunds.clear();
      this.guest = undefined;
    });
  }

  /** The order as last loaded; nobody writes into it. */
  keep(order: HotelOrder): void {
    this.orders.set(String(order.id), order);
  }

  orderOf(orderId: string): HotelOrder | undefined {
    return this.orders.get(orderId);
  }

  /** The nights that the user wants to give back: chosen on one page, narrowed on another. */
  keepRefund(orderId: string, nights: ReadonlySet<string>): void {
    this.refunds.set(orderId, nights);
  }

  refundOf(orderId: string): ReadonlySet<string> {
    return this.refunds.get(orderId) ?? new Set();
  }

  /** Tells that this order has changed and has to be loaded again. */
  getRefresh(orderId: string): Observable<void> {
    return this.refreshes.pipe(
      filter(id => isSameId(id, orderId)),
      map(() => undefined),
    );
  }

  doRefreshOrder(orderId: string): void {
    this.refreshes.next(orderId);
  }
}
