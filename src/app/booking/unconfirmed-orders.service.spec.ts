import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import type { OrderListItem } from '@app/mine/orders/records';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { provideUnconfirmedOrders } from '../../testing/unconfirmed-orders';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

const fingerprint = { trip: { hotel: { hotelNameCn: '海悦酒店' } }, people: [['林知远']] };
const failed = throwError(() => new AppError(ErrorType.system, ErrorCode.serverError, '系统繁忙'));
const offline = throwError(() =>
  Object.assign(new AppError(ErrorType.http, ErrorCode.offline, ''), { isUnsent: true }),
);
/** Some gateways send ids as numbers. */
const listed = (...ids: number[]) =>
  of({ orders: ids.map(id => ({ id: id as unknown as string, ...fingerprint.trip }) as OrderListItem) });
const loaded = listed(7);

function setUp() {
  const overlays = new FakeOverlays();
  const { providers, centre, getOrders } = provideUnconfirmedOrders();
  TestBed.configureTestingModule({
    providers: [provideOverlays(overlays), providers, { provide: RouterService, useValue: {} }],
  });
  const service = TestBed.inject(UnconfirmedOrdersService);
  /**
   * Returns what the user sees after a tap on the submit button, or "order" if the order may be sent. If
   * `isPageEmpty`, the order's page opens, but can't load the order.
   */
  const tap = async (orderList: typeof loaded, isPageEmpty = false): Promise<string> => {
    getOrders.mockReturnValueOnce(orderList);
    centre.openOrder.mockClear();
    if (isPageEmpty) centre.openOrder.mockResolvedValueOnce(true);
    const mayBeSent = firstValueFrom(service.preventDuplicate(fingerprint, 'hotel-detail'), {
      defaultValue: false,
    });
    await new Promise(done => setTimeout(done));
    const alert = overlays.top('alert');
    const isQuestion = !!alert?.buttons.includes('继续下单');
    await alert?.tap(isQuestion ? '继续下单' : '知道了');
    if (await mayBeSent) return isQuestion ? 'question' : 'order';
    return alert ? String(alert.options['message']) : `page of ${centre.openOrder.mock.calls.join()}`;
  };
  return { service, tap };
}

const page = 'page of hotel-detail,7';
const noNetwork = '没有网络，订单未提交，请联网后重试';
type Tap = [orderList: typeof loaded, isPageEmpty?: boolean];

it.each<[string, orderId: string | undefined, taps: Tap[], seen: string[]]>([
  ['no response came', undefined, [[failed], [failed]], ['question', 'question']],
  ['no response came, and the phone is offline', undefined, [[offline], [failed]], [noNetwork, 'question']],
  ['the id is known, and the phone is offline', '7', [[offline], [failed]], [noNetwork, page]],
  ['the id is known', '7', [[failed], [failed]], [page, 'order']],
  [
    "the id is known, and the order's page stays empty",
    '7',
    [[failed, true], [failed, true], [failed]],
    [page, page, 'question'],
  ],
  [
    "the list has the order, and the order's page stays empty",
    undefined,
    [[loaded, true], [loaded, true], [loaded]],
    [page, page, 'question'],
  ],
  [
    "the list has the order, and the order's page stays empty once",
    undefined,
    [[loaded, true], [failed], [loaded]],
    [page, page, 'order'],
  ],
])('taps after an unconfirmed order: %s', async (_name, orderId, taps, seen) => {
  const { service, tap } = setUp();
  await service.addUnconfirmed(fingerprint);
  if (orderId) service.saveOrderId(orderId, fingerprint);
  const results: string[] = [];
  for (const [list, isPageEmpty] of taps) results.push(await tap(list, isPageEmpty));
  expect(results).toEqual(seen);
});

it('a tap that opens one of two unconfirmed orders leaves the other one unconfirmed', async () => {
  const { service, tap } = setUp();
  await service.addUnconfirmed(fingerprint);
  expect(await tap(failed)).toBe('question');
  // The response to the second order is lost, too, and the gateway hasn't listed that order yet.
  await service.addUnconfirmed(fingerprint);
  expect([await tap(loaded), await tap(loaded)]).toEqual([page, 'question']);
  const both = listed(8, 7);
  expect([await tap(both), await tap(both)]).toEqual(['page of hotel-detail,8', 'order']);
});

it('two orders without a response open one after the other', async () => {
  const { service, tap } = setUp();
  await service.addUnconfirmed(fingerprint);
  await service.addUnconfirmed(fingerprint);
  const both = listed(8, 7);
  expect([await tap(both), await tap(both), await tap(both)]).toEqual([
    page,
    'page of hotel-detail,8',
    'order',
  ]);
});

it.each([
  ['at once', false],
  ["later, from the order's page,", true],
])(
  'after a payment %s without a response, the order opens again until its page shows it as paid',
  async (_name, isKnown) => {
    const { service, tap } = setUp();
    await service.addUnconfirmed(fingerprint);
    service.saveOrderId('7', fingerprint);
    if (isKnown) service.markKnown('7', false);
    service.markPaymentUnknown('7');
    service.markKnown('7', false);
    expect(await tap(loaded)).toBe(page);
    service.markKnown('7', true);
    expect(await tap(loaded)).toBe('order');
  },
);
