/*
 * Checks when `UnconfirmedOrdersService` lets a new order out and where it leads the user
 * otherwise. `send` stores an order as the booking form would, the tests then report payments and
 * page views, and `tap` turns the outcome of `preventDuplicate` into one value to compare. The
 * records on the device carry over from one tap to the next, so most tests tap twice to see
 * whether the first one settled the matter.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import type { OrderListItem } from '@app/mine/orders/records';
import type { OrderPayResult } from '@app/payment/order-payment';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { provideUnconfirmedOrders } from '../../testing/unconfirmed-orders';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

const fingerprint = { trip: { hotel: { hotelNameCn: '海悦酒店' } }, people: [['林知远']] };
/**
 * The service treats `failed` like an empty list and still asks the user. After `offline` it emits
 * nothing, which ends the submission.
 */
const failed = throwError(() => new AppError(ErrorType.system, ErrorCode.serverError, '系统繁忙'));
const offline = throwError(() =>
  Object.assign(new AppError(ErrorType.http, ErrorCode.offline, ''), { isUnsent: true }),
);
/** Some gateways send ids as numbers. */
const listed = (...ids: number[]): Observable<{ orders: OrderListItem[] }> =>
  of({ orders: ids.map(id => ({ id: id as unknown as string, ...fingerprint.trip }) as OrderListItem) });

function setUp() {
  const overlays = new FakeOverlays();
  const { providers, centre, getOrders } = provideUnconfirmedOrders();
  const router = { navigateRoot: vi.fn(async () => true) };
  TestBed.configureTestingModule({
    providers: [provideOverlays(overlays), providers, { provide: RouterService, useValue: router }],
  });
  const service = TestBed.inject(UnconfirmedOrdersService);
  /**
   * Taps the submit button, and 查看订单 if the app asks about an earlier order. Returns "sent" if the new order may be
   * sent, the id of the order that opens, or the message that the user sees instead. If `isPageEmpty`, the order's page
   * opens, but can't load the order.
   */
  const tap = async (orderList = listed(), isPageEmpty = false): Promise<string> => {
    // Holds for one request. If no order is unconfirmed, the list isn't loaded, and the value
    // stays queued for a later tap.
    getOrders.mockReturnValueOnce(orderList);
    centre.openOrder.mockClear();
    router.navigateRoot.mockClear();
    if (isPageEmpty) centre.openOrder.mockResolvedValueOnce(true);
    // After `offline` the observable completes without a value, and `firstValueFrom` would reject
    // without a default.
    const mayBeSent = firstValueFrom(service.preventDuplicate(fingerprint, 'hotel-detail'), {
      defaultValue: false,
    });
    await new Promise(done => setTimeout(done));
    const alert = overlays.top('alert');
    await alert?.tap(alert.buttons.includes('查看订单') ? '查看订单' : '知道了');
    if (await mayBeSent) return 'sent';
    // The navigation starts in the alert's callback, so its calls are read one timer later.
    await new Promise(done => setTimeout(done));
    const opened = centre.openOrder.mock.calls[0]?.[1];
    return (
      opened ?? (router.navigateRoot.mock.calls.length ? 'order list' : String(alert?.options['message']))
    );
  };
  /** Sends an order for the same trip. */
  const send = async (orderId?: string) => {
    // `saveOrderId` returns before its change is stored. That is no problem for `tap`, because the
    // service waits for the queued changes before it reads.
    await service.addUnconfirmed(fingerprint);
    if (orderId) service.saveOrderId(orderId, fingerprint);
  };
  return { overlays, router, service, tap, send };
}

type Tap = [orderList: ReturnType<typeof listed>, isPageEmpty?: boolean];

// Each entry of `taps` is the list's answer to one tap, and `seen` holds what each tap leads to.
// In the last row the first list links 7 to the order. The later lists fail, yet 7 opens again
// from the stored id, until the third tap's page loads the order and the fourth may send.
it.each<[string, orderId: string | undefined, taps: Tap[], seen: string[]]>([
  ['no response came, and the list fails', undefined, [[failed], [failed]], ['order list', 'order list']],
  ["no response came, and the list doesn't have the order yet", undefined, [[listed()]], ['order list']],
  [
    'no response came, and the phone is offline',
    undefined,
    [[offline], [failed]],
    ['没有网络，订单未提交，请联网后重试', 'order list'],
  ],
  ['no response came, and the list has the order', undefined, [[listed(7)], [failed]], ['7', 'sent']],
  ['the id is known, and the list fails', '7', [[failed], [failed]], ['7', 'sent']],
  [
    "the order's page stays empty",
    undefined,
    [[listed(7), true], [failed, true], [failed], [failed]],
    ['7', '7', '7', 'sent'],
  ],
])('taps after an unconfirmed order: %s', async (_name, orderId, taps, seen) => {
  const { tap, send } = setUp();
  await send(orderId);
  const results: string[] = [];
  for (const [list, isPageEmpty] of taps) results.push(String(await tap(list, isPageEmpty)));
  expect(results).toEqual(seen);
});

it('two orders without a response open one after the other', async () => {
  const { send, tap } = setUp();
  await send();
  await send();
  // The gateway hasn't listed the second order yet.
  expect([await tap(listed(7)), await tap(listed(7))]).toEqual([7, 'order list']);
  // The id 7 is already taken, so 8 goes to the order that is left. Once both have been opened,
  // nothing remains to ask about. The ids are numbers here, as `listed` emits them.
  expect([await tap(listed(8, 7)), await tap(listed(8, 7))]).toEqual([8, 'sent']);
});

it('an overlay covers the form until the order list has opened', async () => {
  const { overlays, router, service } = setUp();
  const opened = new Subject<boolean>();
  // The navigation stays pending until the test emits, so the overlay can be seen during it.
  router.navigateRoot.mockReturnValueOnce(firstValueFrom(opened));
  await service.showNoResponse();
  await overlays.top('alert')!.tap('查看订单');
  await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
  opened.next(true);
  await vi.waitFor(() => expect(overlays.top('loading')).toBeUndefined());
});

it('the app asks about an earlier order until the gateway has placed another one', async () => {
  const { service, send, tap } = setUp();
  await send();
  await send();
  // Clears only the second of the two orders, so the next tap still asks about the first.
  void service.markFailed(fingerprint);
  expect(await tap()).toBe('order list');
  // A placed order clears the earlier ones for the same trip, and `markKnown` then clears order 8
  // itself.
  await send('8');
  service.markKnown('8', false);
  expect(await tap()).toBe('sent');
});

const { BUSY, CLOSED, FAIL, PAYING, POLLING, SUCCESS } = PaymentResultStatus;

it.each([
  [PAYING, '7'],
  [POLLING, '7'],
  [BUSY, '7'],
  [FAIL, 'sent'],
  [CLOSED, 'sent'],
  [SUCCESS, 'sent'],
])(
  'after a payment with the status %s, a tap on the submit button leads to: %s',
  async (status, expected) => {
    const { service, send, tap } = setUp();
    await send('7');
    // Clears the order first, so that only the payment status below can make it unconfirmed again.
    service.markKnown('7', false);
    service.savePaymentStatus('7', status);
    // The order's page still shows the order as unpaid.
    for (let look = 0; look < 2; look++) expect(await tap()).toBe(expected);
    // Seeing the order as paid ends the question for the statuses that were still open.
    service.markKnown('7', true);
    expect(await tap()).toBe('sent');
  },
);

it.each<[OrderPayResult, string]>([
  [{ kind: 'unsure' }, '7'],
  [{ kind: 'left' }, 'sent'],
])(
  'an order without a response is paid from the order list with the result %o: the next tap leads to %s',
  async (result, expected) => {
    const { service, send, tap } = setUp();
    await send();
    // No stored order has the id 7, but one without an id is unconfirmed, so this adds a record
    // for 7. The payment below changes that record; without it, the unsure result would be
    // dropped.
    service.markKnown('7', false);
    service.savePayment('7', result);
    service.markKnown('7', false);
    expect(String(await tap(listed(7)))).toBe(expected);
  },
);

it('after a payment without a response, the app asks for an hour, also if the order was authorised late', async () => {
  const { service, send, tap } = setUp();
  await send('7');
  service.markKnown('7', false);
  // Moves only the clock, by two hours, so the timers in `tap` keep running. The order is now
  // older than the hour for which the app asks, and the question comes back only because
  // `savePaymentStatus` sets `since` to the time of the payment.
  vi.useFakeTimers({ now: Date.now() + 2 * 60 * 60_000, toFake: ['Date'] });
  service.savePayment('7', { kind: 'unsure' });
  service.markKnown('7', false);
  expect(await tap()).toBe('7');
});
