/*
 * Checks how FlightPlaceOrderService takes an order from the tap on the submit button to the pay
 * page, the order page or an alert. `setup` wires the service to fakes and returns `order`, which
 * acts as the tap, and `result`, the subject through which a test supplies the outcome of the
 * booking. A typical test taps, waits until `placeOrder` has been called, emits an outcome and
 * taps again, to learn what UnconfirmedOrdersService remembers of the first order. Calls of
 * `getOrders` reveal that the app still has an order to look for.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { TelService } from '@app/core/common/tel.service';
import type { OrderListItem } from '@app/mine/orders/records';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import { provideUnconfirmedOrders } from '../../../../testing/unconfirmed-orders';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { FlightBookingRequest, FlightBookingResult } from '../../shared/booking-records';
import { FillInService } from '../fill-in.service';
import { FlightBookingStatus } from '../../shared/flight-codes';
import { FlightUrlsAndKeys, TmcFlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { BookingRefusalService } from './booking-refusal.service';
import { FillOrderVariant } from './fill-order-variant';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightPlaceOrderService } from './flight-place-order.service';
import type { OrderSubmission } from './booking-conflict.service';

/**
 * Every tap in these tests submits this same object, so a second tap counts as a repeat of the
 * first order. The cast skips the type check, because the request holds no more than the tests
 * need: the passenger's name is there for the test that looks for it in the storage.
 */
const submission: OrderSubmission = {
  request: { passengers: [{ passengerName: '林知远' }], routes: [] } as unknown as FlightBookingRequest,
  flightRoutes: [],
  searchedAt: undefined,
};
const address = '/tabs/tmc/flight/inner-flight/fill-order';

/**
 * `orders` is what the app finds in the order list when it looks for an earlier order. The polling
 * fake returns the same `result` subject for any order id. A Subject doesn't replay, so a value
 * that a test emits before the service has subscribed is lost.
 */
function setup(orders: Partial<OrderListItem>[] = []) {
  const overlays = new FakeOverlays();
  const result = new Subject<FlightBookingResult>();
  const router = {
    url: address,
    // Reads `router.url` at the time of the call, so a test can move the user to another page
    // halfway through an order by assigning a new address.
    getCurrentUrl: () => router.url,
    push: vi.fn(async () => true),
    backToOrder: vi.fn(async () => undefined),
    navigateRoot: vi.fn(async () => true),
  };
  // Accepts an order under the id 7. Tests queue other answers with `mockReturnValueOnce`, and
  // once those are used up, this default applies again.
  const placeOrder = vi.fn((): Observable<string> => of('7'));
  const searchAgain = vi.fn();
  const { providers, centre, getOrders, device } = provideUnconfirmedOrders(orders);
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      BookingRefusalService,
      FlightPlaceOrderService,
      OrderSubmitLock,
      { provide: FlightUrlsAndKeys, useClass: TmcFlightUrlsAndKeys },
      { provide: FillOrderVariant, useValue: { searchAgain } },
      { provide: FillOrderPassengers, useValue: { cacheTravellers: () => undefined } },
      { provide: FillInService, useValue: { placeOrder, pollingQueryBookingResult: () => result } },
      { provide: RouterService, useValue: router },
      providers,
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('400') } },
      { provide: TelService, useValue: {} },
    ],
  });
  const placeOrderService = TestBed.inject(FlightPlaceOrderService);
  // An emission means that the user has left the form: `attempt` gets this subject as
  // `destroyed$`. It doesn't complete, so a later `order()` can stand for a new visit.
  const left = new Subject<void>();
  // Both checks agree by default, so a tap that sends nothing was held back by the duplicate check
  // or by the submit lock.
  const order = (preOrderChecks$ = of(true)) =>
    placeOrderService.attempt(preOrderChecks$, of(true), submission, left);
  return { overlays, result, router, placeOrder, centre, getOrders, device, searchAgain, left, order };
}
/**
 * Alerts open after several promise steps, so this retries until one is on top. The `expect`
 * drives the retries: without its error, `vi.waitFor` would return undefined at once.
 */
const alertOf = (overlays: FakeOverlays) =>
  vi.waitFor(() => {
    const alert = overlays.top('alert');
    expect(alert).toBeDefined();
    return alert!;
  });

it('opens the pay page, or shows an alert with the order if the user has left the form', async () => {
  const { overlays, result, router, placeOrder, order } = setup();
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledTimes(1));
  result.next({ orderId: '7', status: 0 });
  await vi.waitFor(() => expect(router.push).toHaveBeenCalledWith('pay'));
  // Without this, the second tap would be treated as a repeat of order 7 and would not go straight
  // to `placeOrder`.
  TestBed.inject(UnconfirmedOrdersService).markKnown('7');
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledTimes(2));
  // The user leaves after the order was sent but before its result arrives. The service asks
  // whether the page is active only when it has the result, so it shows an alert here. The link
  // uses the id in the result, 8, not the 7 that `placeOrder` returned.
  router.url = '/tabs/tmc';
  result.next({ orderId: '8', status: 0 });
  await (await alertOf(overlays)).tap('查看订单');
  expect(router.push).toHaveBeenCalledOnce();
  expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/8');
});

it('a second tap leads to the order that is still unpaid', async () => {
  const bookingTime = chineseTimeOf(Date.now());
  const { overlays, result, router, placeOrder, centre, order } = setup([
    { id: '7', bookingTime, flight: { routes: [] } },
  ]);
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledOnce());
  result.next({ orderId: '7', status: 0 });
  await vi.waitFor(() => expect(router.push).toHaveBeenCalledWith('pay'));
  // A timer callback runs after the pending promise steps, so the first attempt can finish and
  // release the lock. A tap during a running attempt would not get as far as the duplicate check.
  await new Promise(done => setTimeout(done));
  order();
  await (await alertOf(overlays)).tap('查看订单');
  await vi.waitFor(() => expect(centre.openOrder).toHaveBeenCalledWith('flight-detail', '7'));
  // The duplicate check comes before the sending, so choosing to view order 7 ends the second
  // attempt without a new order.
  expect(placeOrder).toHaveBeenCalledOnce();
});

it('opens the order when the booking result stays unknown, and keeps the order as unconfirmed', async () => {
  const { result, router, placeOrder, getOrders, order } = setup();
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledOnce());
  result.next({ orderId: '7', status: 1 });
  // With status 1 the seats aren't booked yet, so the service opens the order page instead of the
  // pay page.
  await vi.waitFor(() => expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/7'));
  order();
  await vi.waitFor(() => expect(getOrders).toHaveBeenCalledOnce());
});

// The error code decides about a new search, not the text: the third row asks the user to search
// again, but code 3 still gets a plain button and no search.
it.each([
  [1, '<b>价格</b>', '重新查询', 1],
  [8, '<b>价格</b>', '重新查询', 1],
  [3, '<b>航班查询结果已失效</b>，请重新查询', '确定', 0],
  [10, '<b>价格</b>', '确定', 0],
])('a business error with code %i and text "%s" shows "%s"', async (code, text, button, searches) => {
  const { overlays, placeOrder, searchAgain, device, order } = setup();
  placeOrder.mockReturnValueOnce(throwError(() => new AppError(ErrorType.business, code, text)));
  order();
  const alert = await alertOf(overlays);
  expect(alert.options).toMatchObject({
    message: text.replace('<b>', '&lt;b&gt;').replace('</b>', '&lt;/b&gt;'),
    // If the fare is gone, a tap beside the alert must not close it: the user could then order the same fare
    // again.
    backdropDismiss: ![1, 8].includes(code),
  });
  await alert.tap(button);
  await vi.waitFor(() => expect(searchAgain).toHaveBeenCalledTimes(searches));
  // If the fare is gone, the passengers must be stored, so that the next booking form selects them.
  const kept = device.get(FlightOrderDataKeys.research);
  if (searches) expect(kept).toMatchObject({ order: { passengers: [{ passengerName: '林知远' }] } });
});

// Both errors leave open whether the order exists, so the first alert is the same. The second tap
// looks in the order list, and its title depends on `isListed`.
it.each<[string, AppError, boolean]>([
  ['a lost connection, with no order in the order list,', new AppError(ErrorType.http, 901, ''), false],
  ['a "busy" error, with the order in the order list,', new AppError(ErrorType.system, 99, '系统繁忙'), true],
])('after %s the order is not sent again without asking the user', async (_name, error, isListed) => {
  const bookingTime = chineseTimeOf(Date.now());
  const { overlays, placeOrder, left, order } = setup(
    isListed ? [{ id: '7', bookingTime, flight: { routes: [] } }] : [],
  );
  placeOrder.mockReturnValueOnce(throwError(() => error));
  order();
  const alert = await alertOf(overlays);
  expect(alert.options['header']).toBe('订单可能已提交');
  await alert.tap('知道了');
  // Leaving the form must not clear the doubt about the order, or the next tap would send it again
  // without a question.
  left.next();
  order();
  const question = await alertOf(overlays);
  expect(question.options['header']).toBe(isListed ? '订单已提交' : '订单可能已提交');
  await question.tap('继续下单');
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledTimes(2));
});

// Success and Booking reach `saveOrderId`, and the app then stops asking about the first order
// too. A failed booking goes to `markFailed` and a failed query to neither, so the first order
// stays in doubt.
it.each<[string, asked: string, FlightBookingStatus | undefined]>([
  ['is booked', 'neither', FlightBookingStatus.Success],
  ['is still being booked', 'neither', FlightBookingStatus.Booking],
  ['gets no seats', 'the first', FlightBookingStatus.Failed],
  ["has seats that the app can't query", 'the first', undefined],
])(
  'after an order without a response, and a second one that %s, the app asks about %s before a third one',
  async (_name, asked, status) => {
    const bookingTime = chineseTimeOf(Date.now());
    // Order 8 stands before order 7, so opening 7 at the end shows that the app passes over the
    // second order and finds the first.
    const listed = ['8', '7'].map(id => ({ id, bookingTime, flight: { routes: [] } }));
    const { overlays, result, placeOrder, centre, getOrders, order } = setup(listed);
    // Before the second order, the order list doesn't have the first one yet.
    getOrders.mockReturnValueOnce(of({ orders: [] }));
    placeOrder.mockReturnValueOnce(throwError(() => new AppError(ErrorType.http, ErrorType.timeout, '')));
    placeOrder.mockReturnValueOnce(of('8'));
    order();
    await (await alertOf(overlays)).tap('知道了');
    order();
    await (await alertOf(overlays)).tap('继续下单');
    // The subject must have a subscriber before the outcome is emitted, or the second attempt
    // would wait forever.
    await vi.waitFor(() => expect(result.observed).toBe(true));
    if (status === undefined) result.error(new AppError(ErrorType.business, 2, ''));
    else result.next({ orderId: '8', status });
    await new Promise(done => setTimeout(done));
    await overlays.top('alert')?.dismiss();
    // After a failed booking, only an alert opens. Otherwise, the user sees the second order.
    if (status !== FlightBookingStatus.Failed) TestBed.inject(UnconfirmedOrdersService).markKnown('8', false);
    order();
    if (asked === 'the first') {
      await (await alertOf(overlays)).tap('查看订单');
      expect(centre.openOrder).toHaveBeenCalledWith('flight-detail', '7');
    } else await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledTimes(3));
  },
);

// The number is the expected count of order list queries after the second tap. A failed booking
// leaves nothing to look for, so it is 0.
it.each<[string, number, FlightBookingStatus]>([
  ['a failed booking', 0, FlightBookingStatus.Failed],
  ['an unpaid order', 1, FlightBookingStatus.Success],
])('%s that is shown on another page leaves %i orders unconfirmed', async (_name, unconfirmed, status) => {
  const { overlays, result, router, placeOrder, getOrders, order } = setup();
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledOnce());
  router.url = '/tabs/tmc';
  result.next({ orderId: '7', status });
  await (await alertOf(overlays)).dismiss();
  await new Promise(done => setTimeout(done));
  order();
  // A count of 0 would hold trivially right after the tap. Waiting for an overlay first gives a
  // query the time to happen.
  await vi.waitFor(() => expect(overlays.top()).toBeDefined());
  expect(getOrders).toHaveBeenCalledTimes(unconfirmed);
});

// Codes 1 and 8 lead to a new search when the order itself is refused. Here the order was already
// accepted and just the query failed, so a new search could end in a second booking.
it.each([
  ['with the code for a changed fare', ErrorType.business, 1],
  ['with the code for lost seats', ErrorType.business, 8],
  ['with the code for a late booking', ErrorType.business, 11],
  ['with any other business error', ErrorType.business, 2],
  ['with an error that the HTTP interceptors show', ErrorType.system, 80],
])(
  'when the query of the booking result is refused %s, the alert leads to the order, not to a new search',
  async (_name, type, code) => {
    const { overlays, result, router, placeOrder, getOrders, order } = setup();
    order();
    await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledOnce());
    result.error(new AppError(type, code, '查询失败，请重新查询'));
    const alert = await alertOf(overlays);
    // The message is HTML with a `<br>` between the reason and the advice. `textContent` drops the
    // tag, so the two sentences follow each other directly.
    const text = new DOMParser().parseFromString(String(alert.options.message), 'text/html').body.textContent;
    expect(text).toBe('查询失败，请重新查询订单已提交，请先查看订单，避免重复预订');
    await alert.tap('查看订单');
    // No result arrived, so the id 7 comes from the answer of `placeOrder`.
    expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/7');
    await new Promise(done => setTimeout(done));
    // The order stays unconfirmed, so a second tap looks for it first.
    order();
    await vi.waitFor(() => expect(getOrders).toHaveBeenCalledOnce());
    expect(placeOrder).toHaveBeenCalledOnce();
  },
);

// `router.url` stays the address of the form here. Even so, the result shows an alert and not the
// pay page, because the visit that sent the order ended with `left`.
it('does not send the order again when the user leaves and comes back while it is being placed', async () => {
  const { overlays, result, placeOrder, getOrders, left, order } = setup();
  order();
  await vi.waitFor(() => expect(placeOrder).toHaveBeenCalledOnce());
  left.next();
  order();
  await new Promise(done => setTimeout(done));
  // The app must not look for the order in the order list yet: while the order is being placed, the list may
  // not contain it.
  expect(getOrders).not.toHaveBeenCalled();
  result.next({ orderId: '7', status: 0 });
  expect((await alertOf(overlays)).options['message']).toBe('订单已提交，尚未支付或确认，请尽快查看');
  await new Promise(done => setTimeout(done));
  // The first attempt is over now, so this tap gets through to the duplicate check, which queries
  // the order list instead of sending again.
  order();
  await vi.waitFor(() => expect(getOrders).toHaveBeenCalledOnce());
  expect(placeOrder).toHaveBeenCalledOnce();
});
