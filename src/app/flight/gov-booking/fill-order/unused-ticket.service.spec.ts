/*
 * Tests which answer `check` gives for an empty or a found ticket, and which page it opens.
 * `setup` replaces the gateway, the window, the router and the conflict check with stubs and
 * starts the check at once. The window stub taps a button by its title, so each row of the second
 * table follows one choice through to the answer and the navigation.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, switchMap } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import type { AlertWindowOptions } from '@app/shared/ui/alert-window/alert-window.component';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import { UnusedTicketService } from './unused-ticket.service';

const flightInfo = {
  flightNo: 'MU5101',
  departure: { cityCode: 'SHA', dateTime: '2027-01-08 07:15' },
  arrival: { cityCode: 'BJS' },
};
/**
 * Holds just the fields that `check` reads, hence the cast.
 */
const submission = {
  request: { passengers: [] },
  flightRoutes: [{ flightInfo }],
} as unknown as OrderSubmission;

/**
 * The default `alert` returns undefined. If the service opened a window in the first test,
 * `firstValueFrom` would reject and the test would fail.
 */
function setup(found: object | null, alert = vi.fn()) {
  const navigateRoot = vi.fn();
  // Stands in for the real conflict check: a free answer gives true without a question, any other
  // gives what `confirm` resolves to.
  const checkBookings = <T>(
    bookings$: Observable<T>,
    isFree: (answer: T) => boolean,
    confirm: (answer: T) => Promise<boolean>,
  ) => bookings$.pipe(switchMap(async answer => isFree(answer) || confirm(answer)));
  TestBed.configureTestingModule({
    providers: [
      UnusedTicketService,
      { provide: BookingConflictService, useValue: { checkBookings } },
      { provide: FlightOrderQueryHttpService, useValue: { getUnUsedFlightOrder: () => of(found) } },
      { provide: AlertWindowService, useValue: { alert } },
      { provide: RouterService, useValue: { navigateRoot } },
    ],
  });
  return { answer: firstValueFrom(TestBed.inject(UnusedTicketService).check(submission)), navigateRoot };
}

// None of these has an `orderId`, which is the one field that decides whether a ticket was found.
it.each([[null], [{}], [{ passengerName: '' }]])(
  'a response without a ticket, written as %j, opens no question',
  async found => {
    expect(await setup(found).answer).toBe(true);
  },
);

// The columns after the name are the ticket's flight number and departure, the button to tap, the
// expected answer and the expected navigation calls. The first row has seconds in its time and the
// order has none, yet 07:15:00 and 07:15 must count as the same departure.
it.each([
  ['the same flight is not sent', 'MU5101', '2027-01-08 07:15:00', '确定', false, []],
  [
    'another flight on the same day offers to change that ticket',
    'MU5103',
    '2027-01-08 07:15:00',
    '前往改签',
    false,
    [['/tabs/gp-sk-route/orders/flight-detail/7']],
  ],
  [
    'the same flight number on another day can be sent',
    'MU5101',
    '2027-01-09 07:15:00',
    '继续下单',
    true,
    [],
  ],
])(
  'if a passenger has an unused ticket, an order for %s',
  async (_name, flightNo, departureDateTime, button, goesOn, opened) => {
    const alert = ({ buttons }: AlertWindowOptions) => {
      const chosen = buttons?.find(({ title }) => title === button);
      // Without this, a missing button would be skipped by the optional calls below, and a row
      // that expects false could still pass.
      expect(chosen).toBeDefined();
      chosen?.action?.();
      return of({});
    };
    const ticket = { flightNo, departureDateTime, passengerName: '安', orderId: '7' };
    const { answer, navigateRoot } = setup(ticket, vi.fn(alert));
    expect(await answer).toBe(goesOn);
    // Compares the argument lists of all calls, so `[]` means that the router wasn't used.
    expect(navigateRoot.mock.calls).toEqual(opened);
  },
);
