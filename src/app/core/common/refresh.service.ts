import { Injectable } from '@angular/core';
import { Observable, Subject, filter, map, merge } from 'rxjs';
import { isKnownStatus } from '../constants/order-states';
import { emitSilently, loadSilently } from '../http/load-silently';
import { isSameId } from '../navigation/same-id';

interface OrderWithStatus {
  id: string;
  status: string;
}

/** A list of orders, such as a `PagedList`. */
interface OrderList {
  rows(): readonly OrderWithStatus[];
  /** False while the list is loading. */
  complete(): boolean;
}

/**
 * Emits when an order has changed, for example after a payment or refund. Pages that show orders then load
 * them again.
 */
@Injectable({ providedIn: 'root' })
export class RefreshService {
  private readonly refreshes = new Subject<void>();
  private readonly loaded = new Subject<OrderWithStatus>();

  refresh(): void {
    this.refreshes.next();
  }

  /**
   * Called when the countdown of an unpaid order is at 0. It may end up to 2 seconds early, and the order would
   * still load as unpaid then. The user hasn't asked for this, so an expired login must not close the page.
   */
  refreshAfterDeadline(): void {
    setTimeout(() => loadSilently(() => this.refresh()), 2000);
  }

  /** Called when an order's page has loaded the order: a list that shows an older status loads again. */
  orderLoaded(order: OrderWithStatus): void {
    this.loaded.next(order);
  }

  /**
   * With `list`, also emits if the page of a listed order shows another status than the list. The list then loads
   * silently: another page covers it, such as a payment result, which must not get the list's errors.
   */
  getRefresh(list?: OrderList): Observable<void> {
    if (!list) return this.refreshes;
    // If the app knows neither status, both may be names of the same one.
    const isOtherStatus = (one: string, other: string) =>
      one !== other && (isKnownStatus(one) || isKnownStatus(other));
    const isOutdated = ({ id, status }: OrderWithStatus) =>
      list.complete() && list.rows().some(row => isSameId(row.id, id) && isOtherStatus(row.status, status));
    const outdated$ = this.loaded.pipe(
      filter(isOutdated),
      map(() => undefined),
    );
    return merge(this.refreshes, outdated$).pipe(emitSilently);
  }
}
