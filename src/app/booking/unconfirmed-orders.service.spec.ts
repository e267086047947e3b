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
const loaded = of({ orders: [{ id: '7', ...fingerprint.trip } as OrderListItem] });

function setUp() {
  const overlays = new FakeOverlays();
  const { providers, centre, getOrders } = provideUnconfirmedOrders();
  TestBed.configureTestingModule({
    providers: [provideOverlays(overlays), providers, { provide: RouterService, useValue: {} }],
  });
  const service = TestBed.inject(UnconfirmedOrdersService);
  /** Returns what the user sees after a tap on the submit button, or "order" if the order may be sent. */
  const tap = async (orderList: typeof loaded): Promise<string> => {
    getOrders.mockReturnValueOnce(orderList);
    centre.openOrder.mockClear();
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

it.each<[string, orderId: string | undefined, lists: (typeof loaded)[], seen: string[]]>([
  ['no response came', undefined, [failed, failed], ['question', 'question']],
  ['no response came, and the phone is offline', undefined, [offline, failed], [noNetwork, 'question']],
  ['the id is known, and the phone is offline', '7', [offline, failed], [noNetwork, page]],
  // The order's page may have failed to load, too. So the user is asked before the trip is ordered again.
  ['the id is known', '7', [failed, failed], [page, 'question']],
  ['the id is known, and the list loads later', '7', [failed, loaded, loaded], [page, page, 'order']],
])(
  'taps after an unconfirmed order while the order list fails to load: %s',
  async (_name, orderId, lists, seen) => {
    const { service, tap } = setUp();
    await service.addUnconfirmed(fingerprint);
    if (orderId) service.saveOrderId(orderId, fingerprint);
    const results: string[] = [];
    for (const list of lists) results.push(await tap(list));
    expect(results).toEqual(seen);
  },
);

it('a tap that opens one of two unconfirmed orders leaves the other one unconfirmed', async () => {
  const { service, tap } = setUp();
  await service.addUnconfirmed(fingerprint);
  expect(await tap(failed)).toBe('question');
  // The response to the second order is lost, too, and the gateway hasn't listed that order yet.
  await service.addUnconfirmed(fingerprint);
  expect([await tap(loaded), await tap(loaded)]).toEqual([page, 'question']);
});
