import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  type Observable,
  catchError,
  concatMap,
  defaultIfEmpty,
  find,
  from,
  map,
  of,
  switchMap,
} from 'rxjs';
import { OrderFlag } from '@app/core/constants';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem } from '@app/mine/orders/records';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';

type Order = Pick<FlightOrderDetail, 'routes' | 'passengers'>;

/**
 * Guesses whether an unpaid order (first parameter) contains the new tickets for a ticket change in another
 * order (second parameter). For this, the other order must have a route between the same cities, with a
 * change request for every passenger of the unpaid order.
 */
export function mayReplace(
  { flight }: Pick<OrderListItem, 'flight'>,
  { routes, passengers }: Order,
): boolean {
  const [trip] = flight?.routes ?? [];
  const names = flight?.travellers?.map(({ travellerName }) => travellerName) ?? [];
  return routes.some(({ segments: [segment] }, index) => {
    const leaving = passengers.filter(one => one.flightOrderTicketBos[index].status === 'ChangeApply');
    return (
      trip?.departureCityName === segment.departureCityName &&
      trip.arrivalCityName === segment.arrivalCityName &&
      names.length > 0 &&
      names.every(name => leaving.some(({ passengerName }) => passengerName === name))
    );
  });
}

/** Finds the unpaid order of a ticket change, since the order of the old tickets doesn't name it. */
@Injectable({ providedIn: 'root' })
export class UnpaidChangeService {
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly orders = inject(FlightOrderQueryHttpService);

  find(order: Order): Observable<FlightOrderDetail | undefined> {
    const tickets = order.passengers.flatMap(passenger => passenger.flightOrderTicketBos);
    if (!tickets.some(({ status }) => status === 'ChangeApply')) return of(undefined);
    const silently = skipErrorPopup('all');
    return this.userOrders.getOrders({ pageSize: 10, queryCategory: 'UnPaid' }, undefined, silently).pipe(
      map(({ orders }) => (orders ?? []).filter(listed => mayReplace(listed, order))),
      switchMap(listed => from(listed)),
      concatMap(({ id }) => this.orders.getFlightOrderDetail(id, undefined, undefined, silently)),
      find(({ orderFlag }) => orderFlag === OrderFlag.change),
      defaultIfEmpty(undefined),
      // An error is ignored: the order page then keeps the unpaid change that it knows.
      catchError(() => EMPTY),
    );
  }
}
