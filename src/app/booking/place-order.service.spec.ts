/*
 * Drives `PlaceOrderService` from a tap on the submit button to the page, alert or question that
 * ends the submission, with fakes for the overlays, the order list, the gateway's answers and the
 * payment. A test taps, settles the request through its subject in `answers`, waits with
 * `settled`, and then reads the alerts and the call counts. What one order leaves on the device
 * decides how the next tap ends, so the order of the steps matters. Each request has to be
 * answered before the next order can go out, because a tap during a running submission does
 * nothing.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayResult } from '@app/payment/order-payment';
import type { OrderListItem } from '@app/mine/orders/records';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import { provideUnconfirmedOrders } from '../../testing/unconfirmed-orders';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { OrderSubmitLock } from './order-submit-lock';
import { PlaceOrderService } from './place-order.service';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';
import type { OrderFingerprint } from './order-fingerprint';

const stayIn = (hotelNameCn: string) => ({ hotel: { hotelNameCn } });
const wishFor = (name: string, hotelName = 'wanted'): OrderFingerprint => ({
  trip: stayIn(hotelName),
  people: [[name]],
});

/**
 * Each id in `listed` becomes an order in the list, with the id as the name of its hotel too. The
 * trip of `wishFor` is the hotel "wanted" by default, so ['wanted'] lists an order that fits the
 * trip, while ['other'] lists one that doesn't.
 */
function setup(listed: string[] = []) {
  const overlays = new FakeOverlays();
  const bookingTime = chineseTimeOf(Date.now());
  const orders = listed.map(id => ({ id, bookingTime, ...stayIn(id) })) as OrderListItem[];
  const { providers, centre, getOrders, device } = provideUnconfirmedOrders(orders);
  TestBed.configureTestingModule({
    providers: [
      OrderSubmitLock,
      PlaceOrderService,
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => '/fill-order' } },
      providers,
    ],
  });
  const placeOrder = TestBed.inject(PlaceOrderService);
  const left = new Subject<void>();
  const answers: Subject<string>[] = [];
  // Each request gets its own subject, so `answers[1]` is the response to the second order. A test
  // can keep it open, emit the order's id, or let it fail.
  const send = vi.fn(() => {
    answers.push(new Subject());
    return answers.at(-1)!;
  });
  // By default the user leaves the payment without a result to store, and the order's page opens,
  // so `place` shows no message of its own.
  const payment = {
    payNewOrder: vi.fn(async (): Promise<OrderPayResult | undefined> => ({ kind: 'left' })),
    openPaymentResult: vi.fn(async () => true),
  };
  const showRefusal = vi.fn();
  const checkPrice = vi.fn(() => of(true));
  // A timer runs after the pending promise callbacks, so the chained storage changes and the
  // alerts that follow them are done by then.
  const settled = () => new Promise(done => setTimeout(done, 5));
  // Taps submit on a complete form for the default trip. Pass undefined as `isComplete` to change
  // only the fingerprint.
  const tap = async (isComplete: Observable<boolean> = of(true), fingerprint = wishFor('林知远')) => {
    placeOrder.attempt(
      isComplete,
      {
        detailPath: 's',
        message: '',
        send,
        fingerprint: () => fingerprint,
        checkPrice,
        payment,
        showRefusal,
      },
      left,
    );
    await settled();
  };
  return {
    overlays,
    centre,
    getOrders,
    device,
    left,
    answers,
    send,
    payment,
    showRefusal,
    checkPrice,
    settled,
    tap,
  };
}

it('after a lost response, the next complete form for the same trip leads to the order that was placed, without a price check', async () => {
  const { overlays, centre, answers, checkPrice, left, send, settled, tap } = setup(['other', 'wanted']);
  await tap();
  answers[0].error(new Error('lost'));
  await settled();
  // Closes the alert about the missing response. Otherwise it would still be on top when the test
  // checks that an incomplete form asks nothing.
  await overlays.top('alert')!.tap('知道了');
  left.next();
  // `confirmAll` gets the form's checks first, so an incomplete form must end here, before the
  // question about the earlier order.
  await tap(of(false));
  expect(overlays.top('alert')).toBeUndefined();
  await tap();
  expect(overlays.top('alert')?.options['header']).toBe('订单已提交');
  await overlays.top('alert')!.tap('查看订单');
  await settled();
  expect(centre.openOrder).toHaveBeenCalledWith('s', 'wanted');
  expect(send).toHaveBeenCalledTimes(1);
  // The one price check belongs to the first tap. The last tap ended at the question, which comes
  // before the price.
  expect(checkPrice).toHaveBeenCalledTimes(1);
});

it('after a lost response, an order that the user knows is not taken for the lost one', async () => {
  const { overlays, centre, answers, send, settled, tap, left } = setup(['wanted']);
  await tap();
  answers[0].next('wanted');
  await settled();
  // Ties the id "wanted" to an order that the user has seen. The list contains just this order, so
  // the second, lost order finds no match there, and the app can only ask.
  TestBed.inject(UnconfirmedOrdersService).markKnown('wanted');
  left.next();
  await tap();
  answers[1].error(new Error('lost'));
  await settled();
  await tap();
  expect(overlays.top('alert')?.buttons).toContain('继续下单');
  expect(centre.openOrder).not.toHaveBeenCalled();
  expect(send).toHaveBeenCalledTimes(2);
});

// Looking at an unpaid order ends the doubt about whether it was placed, but not the doubt about a
// payment. After "left", `savePayment` stores nothing and `markKnown` clears the order, so a
// second one is sent. After "unsure", the order waits for its payment, an unpaid view doesn't
// clear it, and the second tap only asks.
it.each<[OrderPayResult, number]>([
  [{ kind: 'left' }, 2],
  [{ kind: 'unsure' }, 1],
])(
  'after the payment result %o and a look at the order, booking again makes %i orders',
  async (result, count) => {
    const { answers, payment, send, settled, tap, left } = setup(['wanted']);
    payment.payNewOrder.mockResolvedValue(result);
    await tap();
    answers[0].next('wanted');
    await settled();
    TestBed.inject(UnconfirmedOrdersService).markKnown('wanted', false);
    left.next();
    await tap();
    expect(send).toHaveBeenCalledTimes(count);
  },
);

it('an order that was found once is not taken for a later order without a response', async () => {
  const { overlays, centre, answers, send, settled, tap, left } = setup(['wanted']);
  const titles: unknown[] = [];
  // Both rounds see the same list with the single order "wanted". The first round links that id to
  // its own order, so the second lost order can't claim it and gets the vaguer title.
  for (const order of [0, 1]) {
    await tap();
    answers[order].error(new Error('lost'));
    await settled();
    await tap();
    titles.push(overlays.top('alert')!.options['header']);
    if (order === 0) await overlays.top('alert')!.tap('查看订单');
    await settled();
    left.next();
  }
  expect(titles).toEqual(['订单已提交', '订单可能已提交']);
  expect(centre.openOrder).toHaveBeenCalledOnce();
  expect(send).toHaveBeenCalledTimes(2);
});

// Both rows with "left" expect the text for an unpaid order: if the user left before the payment,
// there is no result at all, and `endingText` returns undefined in both cases.
it.each<[OrderPayResult, boolean, string]>([
  [{ kind: 'left' }, false, '订单已提交，尚未支付或确认，请尽快查看'],
  [{ kind: 'left' }, true, '订单已提交，尚未支付或确认，请尽快查看'],
  [{ kind: 'credit' }, true, '订单已支付'],
  [{ kind: 'personal', status: 'PAID_POLLING', success: true }, true, '已支付，确认结果中'],
])(
  'a user who left the form sees the result of the order: %o, after its payment began: %s',
  async (result, isPaying, text) => {
    const { answers, getOrders, left, overlays, send, settled, tap, payment } = setup(['wanted']);
    payment.payNewOrder.mockImplementation(async () => {
      left.next();
      return result;
    });
    await tap();
    // If `isPaying`, the user leaves the form during the payment, see `payNewOrder` above. Otherwise they
    // leave it now, while the order is still being sent. They then return and tap the submit button again,
    // which must not send a second order.
    if (!isPaying) left.next();
    if (!isPaying) await tap();
    answers[0].next('wanted');
    await settled();
    // `created` also holds the loading overlays, so only the alerts are compared. There must be
    // exactly one, even after the extra tap.
    const alerts = overlays.created.filter(({ kind }) => kind === 'alert');
    expect(alerts.map(({ options }) => options['message'])).toEqual([text]);
    expect(payment.payNewOrder).toHaveBeenCalledTimes(isPaying ? 1 : 0);
    expect(payment.openPaymentResult).not.toHaveBeenCalled();
    // The alert tells the user about the order, but no page has shown it, so it is still
    // unconfirmed. This tap therefore loads the order list and asks instead of sending. The count
    // of 1 also shows that the tap during the sending didn't get as far as the list.
    await tap();
    expect(getOrders).toHaveBeenCalledTimes(1);
    expect(send).toHaveBeenCalledTimes(1);
  },
);

it.each<[OrderPayResult, string[]]>([
  [{ kind: 'closed' }, ['订单已提交，暂不能支付，请查看订单状态']],
  [{ kind: 'unsure' }, ['未收到支付结果，请稍后刷新订单查看']],
  [{ kind: 'left' }, []],
])('after the payment result %o, the page of the order says %j', async (result, texts) => {
  const { answers, overlays, payment, settled, tap } = setup();
  payment.payNewOrder.mockResolvedValue(result);
  await tap();
  answers[0].next('wanted');
  await settled();
  expect(payment.openPaymentResult).toHaveBeenCalledWith('wanted', result);
  // Keeps toasts as well as alerts: "closed" is told by a toast and "unsure" by an alert, both
  // over the order's page.
  const messages = overlays.created.filter(({ kind }) => kind !== 'loading');
  expect(messages.map(({ options }) => options['message'])).toEqual(texts);
});

it('the loading overlay covers the form until the payment replaces it', async () => {
  const { answers, overlays, payment, settled, tap } = setup();
  const wasCovered: boolean[] = [];
  payment.payNewOrder.mockImplementation(async () => {
    // Read inside the call, because the overlay has to be there at the moment the payment starts.
    // The fake payment opens none, so this can only be the one of the order.
    wasCovered.push(!!overlays.top('loading'));
    return { kind: 'left' };
  });
  await tap();
  answers[0].next('wanted');
  await settled();
  expect(wasCovered).toEqual([true]);
});

// A refusal proves that no order exists, so `markFailed` clears it and the next tap doesn't even
// load the order list.
it.each([
  ['returns a business error', ErrorType.business, 1],
  ['rejects a parameter', ErrorType.system, ErrorCode.wrongParameter],
])('after the gateway %s, the user can order again at once', async (_name, type, code) => {
  const { answers, getOrders, showRefusal, send, settled, tap } = setup(['other']);
  await tap();
  answers[0].error(new AppError(type, code, 'no'));
  await settled();
  expect(showRefusal).toHaveBeenCalledTimes(1);
  await tap();
  expect(getOrders).not.toHaveBeenCalled();
  // The counterpart: after a lost response the same form does load the list, so the zero calls
  // above come from the refusal.
  answers[1].error(new Error('lost'));
  await settled();
  await tap();
  expect(getOrders).toHaveBeenCalledTimes(1);
  expect(send).toHaveBeenCalledTimes(2);
});

it('an order that was not sent because the phone is offline can be sent again at once', async () => {
  const { overlays, answers, getOrders, send, settled, tap } = setup(['other']);
  await tap();
  // `isUnsent` sets this error apart from a lost response: the request never left the phone, so
  // there is no order to ask about.
  answers[0].error(Object.assign(new AppError(ErrorType.http, ErrorCode.offline, ''), { isUnsent: true }));
  await settled();
  expect(overlays.top('alert')?.options['message']).toBe('没有网络，订单未提交，请联网后重试');
  await tap();
  expect(getOrders).not.toHaveBeenCalled();
  expect(send).toHaveBeenCalledTimes(2);
});

it('only the same trip for the same people asks before it is ordered again', async () => {
  const { overlays, answers, device, send, settled, tap } = setup(['other']);
  await tap();
  answers[0].error(new AppError(ErrorType.http, ErrorType.timeout, '请求超时'));
  await settled();
  await overlays.top('alert')!.tap('知道了');
  // The device may keep marks for recognising the trip, but neither the traveller's name nor the
  // hotel's in readable form.
  expect(JSON.stringify([...device])).not.toMatch(/林知远|wanted/);

  // Another traveller for the same hotel, then the same traveller for another hotel: both go out
  // without a question. Each is refused afterwards, which ends its submission so that the next tap
  // counts.
  await tap(undefined, wishFor('许念'));
  answers[1].error(new AppError(ErrorType.business, 1, 'no'));
  await settled();
  await tap(undefined, wishFor('林知远', 'elsewhere'));
  answers[2].error(new AppError(ErrorType.business, 1, 'no'));
  await settled();
  expect(send).toHaveBeenCalledTimes(3);

  await tap();
  // Closing the question without a button counts as a no: `isConfirmed` stays false, nothing is
  // sent, and the next tap asks again.
  await overlays.top('alert')!.dismiss();
  await settled();
  await tap();
  expect(send).toHaveBeenCalledTimes(3);
  await overlays.top('alert')!.tap('继续下单');
  await settled();
  expect(send).toHaveBeenCalledTimes(4);
});

// `markFailed` clears only the latest order with the same marks. The first one may still exist at
// the gateway, so the third tap has to ask about it.
it('a business error for the second order leaves the first one unconfirmed', async () => {
  const { overlays, answers, send, settled, tap } = setup();
  await tap();
  answers[0].error(new Error('lost'));
  await settled();
  await tap();
  await overlays.top('alert')!.tap('继续下单');
  await settled();
  answers[1].error(new AppError(ErrorType.business, 1, 'no'));
  await settled();
  await tap();
  expect(overlays.top('alert')?.buttons).toContain('继续下单');
  expect(send).toHaveBeenCalledTimes(2);
});

it('no page opens if the user leaves while the order list is loading', async () => {
  const { answers, centre, getOrders, left, send, settled, tap } = setup(['wanted']);
  await tap();
  answers[0].error(new Error('lost'));
  await settled();
  const listed = new Subject<{ orders: OrderListItem[] }>();
  // Keeps the list request open, so that the user can leave between the tap and the answer.
  getOrders.mockReturnValueOnce(listed);
  await tap();
  left.next();
  // The list does contain the fitting order. Only the user's leaving keeps its page from opening.
  listed.next({ orders: [{ id: 'wanted', ...stayIn('wanted') }] as OrderListItem[] });
  await settled();
  expect(centre.openOrder).not.toHaveBeenCalled();
  expect(send).toHaveBeenCalledTimes(1);
});
