import { Injectable } from '@angular/core';
import { type Observable, Subject, filter, map } from 'rxjs';
import { isSameId } from '@app/core/navigation/same-id';
import { onUserChange } from '@app/core/session/user-state';
import type { HotelOrder, HotelOrderGuest } from '../order-records';

/**
 * Holds the loaded orders for the child pages of the order detail page. Each tab of the tab bar can show
 * another order, so a page finds its order by the id in its URL. After a reload of the app, no orders are
 * left.
 */
@Injectable({ providedIn: 'root' })
export class HotelDetailService {
  private readonly orders = new Map<string, HotelOrder>();
  private readonly refunds = new Map<string, ReadonlySet<string>>();
  private readonly refreshes = new Subject<string>();
  /**
   * The guest whom the page "guest-info" shows, with the order's `payMode`. Set just before the page opens.
   */
  guest?: HotelOrderGuest;

  constructor() {
    onUserChange(() => {
      this.orders.clear();
      this.refunds.clear();
      this.guest = undefined;
    });
  }

  /** Stores the loaded order. Pages that read it must not change it. */
  keep(order: HotelOrder): void {
    this.orders.set(String(order.id), order);
  }

  orderOf(orderId: string): HotelOrder | undefined {
    return this.orders.get(orderId);
  }

  /**
   * Stores the nights that the user wants to refund. The refund page selects all nights when it opens, and
   * the refund editor changes the selection.
   */
  keepRefund(orderId: string, nights: ReadonlySet<string>): void {
    this.refunds.set(orderId, nights);
  }

  refundOf(orderId: string): ReadonlySet<string> {
    return this.refunds.get(orderId) ?? new Set();
  }

  /** Emits when this order has changed and must be reloaded. */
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
