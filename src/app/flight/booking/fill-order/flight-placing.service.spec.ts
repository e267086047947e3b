/*
 * Checks how FlightPlacingService sends an order and where it leads the user afterwards: to the
 * payment, to the order or to an alert. `placeOrder` returns the `result` subject itself, so a
 * test plays the server by emitting a booking result or an error after calling `order`. With the
 * default arguments an order goes out synchronously, and tests can emit right after the tap, while
 * navigation and alerts need `vi.waitFor`.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { FlightBookingRequest, FlightBookingResult } from '../../shared/booking-records';
import { FillInService } from '../../shared/fill-in.service';
import { FlightLine, TmcFlightLine } from '../../shared/flight-line';
import { FlightRepeatBookingHttpService } from '../../shared/flight-repeat-booking-http.service';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightPlacingService, type Placement } from './flight-placing.service';

const placement: Placement = {
  request: { passengers: [], routes: [] } as unknown as FlightBookingRequest,
  trips: [],
};
const address = '/tabs/tmc/flight/inner-flight/fill-order';

/**
 * `canBook` is the answer of the repeat booking query: false means that the passengers already
 * have such a booking, since `hasRepeat` is its opposite.
 */
function setup(canBook = true) {
  const overlays = new FakeOverlays();
  const result = new Subject<FlightBookingResult>();
  const router = {
    url: address,
    getCurrentUrl: () => router.url,
    push: vi.fn(async () => true),
    backToOrder: vi.fn(async () => undefined),
    navigateRoot: vi.fn(async () => true),
  };
  // Attempts share one subject, so a single emission reaches each attempt that is still
  // subscribed.
  const placeOrder = vi.fn(() => result.asObservable());
  const searchAgain = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      FlightPlacingService,
      { provide: FlightLine, useClass: TmcFlightLine },
      { provide: FillOrderLine, useValue: { searchAgain } },
      { provide: FillOrderPassengers, useValue: { cacheTravellers: () => undefined } },
      { provide: FillInService, useValue: { placeOrder } },
      {
        provide: FlightRepeatBookingHttpService,
        useValue: { getRepeatFlightBooking: () => of({ canBook, hasRepeat: !canBook }) },
      },
      { provide: RouterService, useValue: router },
      { provide: PageDataService, useValue: { set: () => of(undefined) } },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('400') } },
      { provide: TelService, useValue: {} },
    ],
  });
  const placing = TestBed.inject(FlightPlacingService);
  const left = new Subject<void>();
  // `questions$` holds the checks before the order. A test that passes its own subject can keep an
  // attempt waiting for the user's answer.
  const order = (questions$ = of(true)) => placing.attempt(questions$, placement, left);
  return { overlays, result, router, placeOrder, searchAgain, left, order };
}
const alertOf = (overlays: FakeOverlays) =>
  vi.waitFor(() => {
    const alert = overlays.top('alert');
    expect(alert).toBeDefined();
    return alert!;
  });

// The second tap comes while the order is on its way, the third after its result but before the
// pay page has opened. Neither may send anything.
it('places one order at a time, until its payment is open', async () => {
  const { result, router, placeOrder, order } = setup();
  order();
  order();
  result.next({ orderId: '7', status: 0 });
  order();
  await vi.waitFor(() => expect(router.push).toHaveBeenCalledWith('pay'));
  expect(placeOrder).toHaveBeenCalledTimes(1);
});

it('places nothing once the user has left, but follows an order on its way', async () => {
  const { overlays, result, router, placeOrder, left, order } = setup();
  const answer = new Subject<boolean>();
  order(answer);
  left.next();
  answer.next(true);
  // The user left while the question was open, so the late "yes" must not place an order.
  expect(placeOrder).not.toHaveBeenCalled();

  order();
  left.next();
  order();
  // Leaving frees the form for a new order, although the earlier one has no result yet. Hence the
  // second call.
  expect(placeOrder).toHaveBeenCalledTimes(2);
  router.url = '/tabs/tmc';
  result.next({ orderId: '7', status: 0 });
  const alert = await alertOf(overlays);
  expect(router.push).not.toHaveBeenCalled();
  await alert.tap('查看订单');
  expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/7');
});

// The user is still on the form, so status 1 opens the order page directly, with no alert to tap.
it('leads to the order when nobody can tell how the booking went', async () => {
  const { result, router, order } = setup();
  order();
  result.next({ orderId: '7', status: 1 });
  await vi.waitFor(() => expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/7'));
});

// Codes 1 and 8 offer a new search, whereas the button for code 10 must not start one.
it.each([
  [1, '重新查询', 1],
  [8, '重新查询', 1],
  [10, '确定', 0],
])('a refusal with code %i offers "%s"', async (code, button, searches) => {
  const { overlays, result, searchAgain, order } = setup();
  order();
  result.error(new AppError(ErrorType.business, code, '<b>价格</b>'));
  const alert = await alertOf(overlays);
  // The server's text is escaped, so `<b>` shows as characters and doesn't become markup.
  expect(alert.options['message']).toBe('&lt;b&gt;价格&lt;/b&gt;');
  await alert.tap(button);
  expect(searchAgain).toHaveBeenCalledTimes(searches);
});

// When the query finds no repeat booking, the order can go out again without an alert, so the
// expected title is undefined.
it.each([
  [false, '订单可能已提交'],
  [true, undefined],
])('after a lost answer it looks whether the flight is free: %s', async (isFree, title) => {
  const { overlays, placeOrder, order } = setup(isFree);
  // Just the first call fails. Later calls get the pending `result` subject.
  placeOrder.mockReturnValueOnce(throwError(() => new AppError(ErrorType.http, 901, '')));
  order();
  await vi.waitFor(() => {
    // The tap is inside the retried callback on purpose: a tap during the query sends nothing, so
    // the test taps again until a second order goes out.
    order();
    expect(placeOrder.mock.calls.length).toBeGreaterThan(1);
  });
  expect(overlays.created.find(({ kind }) => kind === 'alert')?.options['header']).toBe(title);
});
