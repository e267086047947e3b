/*
 * Checks what a tap on the order button leads to when an earlier answer was lost, refused or came
 * after the user had left. The real OrderPlacing and OrderAttempt run against fakes for the order
 * list, the order centre and the overlays. A test taps, ends the pending request by hand, and then
 * counts how often orders were sent and the list was read.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayEnding } from '@app/payment/order-payment';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { OrderAttempt } from './order-attempt';
import { OrderCentreService } from './order-centre.service';
import { OrderPlacing } from './order-placing.service';
import { isForPeople } from './same-people';

function setup(listed: string[] = []) {
  const overlays = new FakeOverlays();
  const centre = { openOrder: vi.fn(async () => undefined), addressOf: async () => '', address$: of('') };
  const getOrders = vi.fn(() => of({ orders: listed.map(id => ({ id })) }));
  TestBed.configureTestingModule({
    providers: [
      OrderAttempt,
      OrderPlacing,
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => '/fill-order' } },
      { provide: OrderCentreService, useValue: centre },
      { provide: FrontUserOrderHttpService, useValue: { getOrders } },
    ],
  });
  const placing = TestBed.inject(OrderPlacing);
  const left = new Subject<void>();
  const answers: Subject<string>[] = [];
  // Each sending gets its own Subject, so a test ends the first with answers[0] and the second
  // with answers[1].
  const send = vi.fn(() => {
    answers.push(new Subject());
    return answers.at(-1)!;
  });
  const ways = {
    pay: vi.fn(async (): Promise<OrderPayEnding | undefined> => ({ how: 'left' })),
    leadOn: vi.fn(async () => undefined),
  };
  const refuse = vi.fn();
  // The timer fires after the promise callbacks that are already queued, so the effects of a tap
  // or an answer can be checked afterwards.
  const settled = () => new Promise(done => setTimeout(done, 5));
  // Repeated taps in a test use the same service instance and the same Subject for leaving, so a
  // tap after left.next() acts as a later visit.
  const tap = async (isComplete: Observable<boolean> = of(true)) => {
    const isWanted = ({ id }: { id: string }) => id === 'wanted';
    placing.attempt(isComplete, { segment: 's', message: '', send, isWanted, paying: ways, refuse }, left);
    await settled();
  };
  return { overlays, centre, getOrders, left, answers, send, ways, refuse, settled, tap };
}

it('leads to the order whose answer was lost, also in a later visit that starts with an empty form', async () => {
  // The wanted order comes second, so opening simply the first listed one would fail the test.
  const { centre, answers, left, send, settled, tap } = setup(['other', 'wanted']);
  await tap();
  answers[0].error(new Error('lost'));
  await settled();
  left.next();
  await tap(of(false));
  expect(centre.openOrder).not.toHaveBeenCalled();
  await tap();
  expect(centre.openOrder).toHaveBeenCalledWith('s', 'wanted');
  expect(send).toHaveBeenCalledTimes(1);
});

it.each<[OrderPayEnding, boolean, string]>([
  [{ how: 'left' }, false, '订单已提交，请尽快支付'],
  [{ how: 'left' }, true, '订单已提交，请尽快支付'],
  [{ how: 'credit' }, true, '订单已支付'],
  [{ how: 'personal', status: 'PAID_POLLING', success: true }, true, '已支付，确认结果中'],
])(
  'tells whoever has left how the order ended: %o, after its payment began: %s',
  async (ending, isPaying, text) => {
    const { answers, getOrders, left, overlays, send, settled, tap, ways } = setup(['wanted']);
    // The user leaves while the payment runs, before its ending is known.
    ways.pay.mockImplementation(async () => {
      left.next();
      return ending;
    });
    await tap();
    if (!isPaying) left.next();
    // Who comes back meanwhile waits for the end of the first.
    if (!isPaying) await tap();
    // The Subject emits but doesn't complete, so the alert has to follow from the first value.
    answers[0].next('wanted');
    await settled();
    const alerts = overlays.created.filter(({ kind }) => kind === 'alert');
    expect(alerts.map(({ options }) => options['message'])).toEqual([text]);
    expect(ways.pay).toHaveBeenCalledTimes(isPaying ? 1 : 0);
    expect(ways.leadOn).not.toHaveBeenCalled();
    await tap();
    // These counts cover the whole test: the last tap must not send a second order.
    expect(getOrders).toHaveBeenCalledTimes(1);
    expect(send).toHaveBeenCalledTimes(1);
  },
);

it.each([
  [ErrorType.business, 1],
  [ErrorType.system, ErrorCode.wrongParameter],
])('orders again at once after a "no" of type %i and code %i', async (type, code) => {
  const { answers, getOrders, refuse, send, settled, tap } = setup(['other']);
  await tap();
  answers[0].error(new AppError(type, code, 'no'));
  await settled();
  expect(refuse).toHaveBeenCalledTimes(1);
  await tap();
  expect(getOrders).not.toHaveBeenCalled();
  // Unlike the refusal before, this error leaves open whether the order exists. The next tap
  // therefore reads the list, finds only "other", and sends for the third time.
  answers[1].error(new Error('lost'));
  await settled();
  await tap();
  expect(getOrders).toHaveBeenCalledTimes(1);
  expect(send).toHaveBeenCalledTimes(3);
});

// One more traveller makes the order someone else's here, whereas isAbout is content with one
// shared traveller. Either name of the person counts, whatever its case or separator.
it.each([
  [['林知远'], true],
  [['Lin/Zhiyuan'], true],
  [['LIN ZHIYUAN'], true],
  [['许念'], false],
  [['林知远', '许念'], false],
  [undefined, true],
])('an order for %s is theirs: %s', (names, isTheirs) => {
  // For undefined names the travellers stay undefined, so that row tests a missing list and not an
  // empty one.
  const travellers = names?.map(travellerName => ({ travellerName }));
  expect(isForPeople(travellers, [['林知远', 'LIN/ZHIYUAN']])).toBe(isTheirs);
});
