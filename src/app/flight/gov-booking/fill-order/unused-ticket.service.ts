/*
 * Asks the gateway for an unused ticket on the order's first route and lets the user decide what
 * to do about it. `check` passes the request and two callbacks to `BookingConflictService`: one
 * recognises an answer without a ticket, the other, `confirm`, opens a window. The order goes on
 * after a found ticket only if the user taps "继续下单".
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { RouterService } from '@app/core/navigation/router.service';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import type { FlightRouteInfo } from '../../shared/flight-records';
import type { UnusedFlightOrder } from '../../shared/order-records';

/** Checks whether a passenger has an unused ticket for the same route, which could be changed instead. */
@Injectable()
export class UnusedTicketService {
  private readonly conflicts = inject(BookingConflictService);
  private readonly orders = inject(FlightOrderQueryHttpService);
  private readonly windows = inject(AlertWindowService);
  private readonly router = inject(RouterService);

  /**
   * Needs at least one route, since `first` is read without a check. Further routes affect only
   * `routeType`: SHA to BJS and back is sent as SHA to BJS with 'RoundTrip'.
   */
  check({ request, flightRoutes }: OrderSubmission): Observable<boolean> {
    const [first] = flightRoutes;
    return this.conflicts.checkBookings(
      this.orders.getUnUsedFlightOrder({
        departureCityCode: first.flightInfo.departure.cityCode,
        arrivalCityCode: first.flightInfo.arrival.cityCode,
        passengers: request.passengers.map(({ docNo, docType, employeeId, passengerName }) => ({
          docNo,
          docType,
          employeeId,
          passengerName,
        })),
        routeType: flightRoutes.length > 1 ? 'RoundTrip' : 'OneWay',
      }),
      // If there is no unused ticket, the gateway may return an empty record.
      found => !found?.orderId,
      found => this.confirm(found!, first),
      '提交订单...',
    );
  }

  /**
   * Resolves to true if the order may be sent despite the ticket.
   */
  private async confirm(found: UnusedFlightOrder, { flightInfo }: FlightRouteInfo): Promise<boolean> {
    // Escaped because both messages contain the name, and a character such as < must not be taken
    // as markup.
    const name = escapeHtml(found.passengerName);
    // The two times can be written differently, so they are compared as dates, to the minute:
    // '2027-01-08 07:15:00' equals '2027-01-08 07:15'. The same flight number a day later is a
    // different flight.
    const isSameFlight =
      found.flightNo === flightInfo.flightNo &&
      dayjs(found.departureDateTime).isSame(flightInfo.departure.dateTime, 'minute');
    if (isSameFlight) {
      // The only button has no action: the user can't override this case, and the answer is false
      // however the window closes.
      await this.showMessage({
        message: `乘机人 ${name} 在相同日期不能重复预订同一航班`,
        buttons: [{ title: '确定' }],
      });
      return false;
    }
    const departure = dayjs(found.departureDateTime).format('YYYY-MM-DD HH:mm');
    // Stays false unless "继续下单" is tapped, so going to the old order also stops this one.
    let isWanted = false;
    // The choice comes back through the button actions, not through the window's result. An action
    // must therefore have run before the window emits, or `isWanted` is read too early.
    await this.showMessage({
      message: `${name}已经购买${departure}的机票`,
      buttons: [
        {
          title: '前往改签',
          action: () =>
            void this.router.navigateRoot(`/tabs/gp-sk-route/orders/flight-detail/${found.orderId}`),
        },
        { title: '继续下单', action: () => (isWanted = true) },
      ],
    });
    return isWanted;
  }

  /**
   * `options` is spread last, so a caller's own title would replace the default. The promise
   * rejects if the window's observable completes without a value.
   */
  private showMessage(options: Parameters<AlertWindowService['alert']>[0]): Promise<unknown> {
    return firstValueFrom(this.windows.alert({ title: '提示', ...options }));
  }
}
