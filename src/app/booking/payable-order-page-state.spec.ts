/*
 * Runs `PayableOrderPageState` in a small component and checks when it loads the order again,
 * whether a load is silent, and whether a cancellation is sent. `openOrder()` builds the page on
 * fake timers. The tests then trigger further loads by letting time pass, by leaving and coming
 * back, or by confirming a cancellation. They share the `getOrder` mock: a response queued with a
 * "Once" method goes to the next load, so it must be queued before the step that starts that load.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router, convertToParamMap } from '@angular/router';
import { EMPTY, type Observable, Subject, of, switchMap, throwError } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { isLoadingSilently } from '@app/core/http/load-silently';
import { RouterService } from '@app/core/navigation/router.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import { leaveAppFor, setVisibility } from '@testing/absence';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { PayableOrderPageState } from './payable-order-page-state';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

type Order = PayableOrder & { status?: string };
/**
 * Can be paid and has no payment status. The other orders in these tests are copies of it with
 * some fields replaced.
 */
const unpaid = { payMode: 'CorpCredit', paymentAmount: 90, canBePaid: true } as Order;
const getOrder = vi.fn((): Observable<Order> => of(unpaid));
const cancelOrder = vi.fn(() => of(null));

@Component({ template: '' })
class OrderPage {
  /**
   * A field initialiser of a component is an injection context, which the `inject()` calls of the
   * state need.
   */
  readonly state = new PayableOrderPageState<Order>({
    bizType: 'Hotel',
    getOrder,
    payableOf: order => order,
    statusOf: ({ status }) => status,
    isBeingPlaced: ({ status }) => status === 'Submitted',
    cancelOrder,
    openPaymentResult: async () => true,
  });
}

const unconfirmedOrders = { markKnown: vi.fn() };
/**
 * Read anew by each `getCurrentUrl()` call, so a test moves the user to another page by assigning
 * it.
 */
let url: string;
let overlays: FakeOverlays;

function openOrder() {
  // Must come before the component is created, so that timers that the page starts while it opens
  // are fake, too.
  vi.useFakeTimers();
  url = '/tabs/tmc/orders/hotel-detail/7';
  overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ orderId: '7' }) } } },
      { provide: Router, useValue: { events: EMPTY, currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => url } },
      { provide: UnconfirmedOrdersService, useValue: unconfirmedOrders },
    ],
  });
  const page = TestBed.createComponent(OrderPage);
  // Nothing in the test bed tells the page that the user has entered it, so the helper does.
  page.componentInstance.state.willEnter();
  page.detectChanges();
  return page;
}

afterEach(() => vi.useRealTimers());

it('a late response from before a cancellation does not show the order as unpaid again', () => {
  const page = openOrder();
  const { state } = page.componentInstance;
  const late = new Subject<Order>();
  getOrder.mockReturnValueOnce(late);
  leaveAppFor(10);
  vi.advanceTimersByTime(500);
  // Makes sure that the return to the app has started a load that is still waiting. Otherwise the
  // late response below would reach nobody, and the test would prove nothing.
  expect(late.observed).toBe(true);
  const cancelled = { ...unpaid, canBePaid: false };
  getOrder.mockReturnValueOnce(of(cancelled));
  state.loadInFront();
  page.detectChanges();
  late.next(unpaid);
  expect(state.record.value()).toBe(cancelled);
});

// `known` lists the expected arguments of `markKnown`: the order id, and whether the order is
// paid. It is empty if the load fails or if the URL has changed before the response.
it.each<[string, Observable<Order>, goesTo: string | undefined, known: unknown[][]]>([
  ['has loaded', of(unpaid), undefined, [['7', false]]],
  ['shows the order as paid', of({ ...unpaid, paymentStatus: 'Paid' }), undefined, [['7', true]]],
  ['has failed to load', throwError(() => new Error('503')), undefined, []],
  ['loads after the user has left', of(unpaid), '/tabs/mine', []],
])('when the page of an order %s, the user knows the order: %j', (_name, order$, goesTo, known) => {
  unconfirmedOrders.markKnown.mockClear();
  const late = new Subject<void>();
  // The response waits for `late`, so that `url` can change between the request and the response.
  getOrder.mockReturnValueOnce(late.pipe(switchMap(() => order$)));
  const page = openOrder();
  if (goesTo) url = goesTo;
  late.next();
  page.detectChanges();
  expect(unconfirmedOrders.markKnown.mock.calls).toEqual(known);
});

// `isSilent` has one entry for the first load and one for each return, so two covering pages give
// three entries. In the refund row, the load right after the refund fails, so the load after the
// map must still show its errors.
it.each<[string, string, string[], isSilent: boolean[]]>([
  ['a paid order loads silently', 'Paid', ['passenger', 'map'], [false, true, true]],
  ['an unpaid order shows its errors: the user must not pay twice', 'UnPaid', ['passenger'], [false, false]],
  [
    'an order shows its errors from a refund until it has loaded',
    'Paid',
    ['refund', 'map'],
    [false, false, false],
  ],
])('when the user comes back from another page, %s', (_case, paymentStatus, coveredBy, isSilent) => {
  const silent: boolean[] = [];
  const order = { ...unpaid, canBePaid: false, paymentStatus };
  const load = (order$: Observable<Order>) => () => {
    silent.push(isLoadingSilently());
    return order$;
  };
  getOrder.mockImplementationOnce(load(of(order)));
  const { state } = openOrder().componentInstance;
  const orderUrl = url;
  for (const page of coveredBy) {
    url = `${orderUrl}/${page}`;
    if (page === 'refund') TestBed.inject(RefreshService).refresh();
    url = orderUrl;
    // Each load after the first fails. The page must keep the order from the first load, which the
    // last check compares by identity.
    getOrder.mockImplementationOnce(load(throwError(() => new Error('offline'))));
    state.willEnter();
  }
  expect(silent).toEqual(isSilent);
  expect(state.record.value()).toBe(order);
});

/**
 * Can't be paid, but can still be cancelled while its status is "WaitConfirm". The row with
 * "TicketSuccess" shows that a change of this status stops the cancellation.
 */
const waiting: Order = { ...unpaid, canBePaid: false, paymentStatus: 'PreBilled', status: 'WaitConfirm' };

it.each<[string, shown: Order, loaded: Order, isCancelled: boolean]>([
  ['an unpaid order is cancelled', unpaid, unpaid, true],
  ['a paid order that waits for an authorisation is cancelled', waiting, waiting, true],
  ['an order that was paid since then stays', unpaid, { ...unpaid, paymentStatus: 'Paid' }, false],
  ['an order that can no longer be paid stays', unpaid, { ...unpaid, canBePaid: false }, false],
  ['an order that was confirmed since then stays', waiting, { ...waiting, status: 'TicketSuccess' }, false],
])('after the question whether to cancel the order, %s', async (_case, shown, loaded, isCancelled) => {
  cancelOrder.mockClear();
  getOrder.mockReturnValueOnce(of(shown));
  const { state } = openOrder().componentInstance;
  // Created before the record changes, because the order that the user was asked about is what
  // counts. In the last row, the record already says "TicketSuccess" when `confirm()` runs: a
  // comparison with the record would find no change, and the order would be cancelled.
  const confirm = state.confirmedCancel();
  // The page may load the order again while the question is open.
  state.record.show(loaded);
  const answer = new Subject<Order>();
  getOrder.mockReturnValueOnce(answer);
  confirm();
  // A second tap while the first is still waiting for the order must not send a second
  // cancellation.
  confirm();
  await vi.advanceTimersByTimeAsync(5000);
  // However long the fresh order takes, nothing is cancelled before it arrives, and the loading
  // overlay stays on top.
  expect([answer.observed, cancelOrder.mock.calls, overlays.top()?.kind]).toEqual([true, [], 'loading']);
  answer.next(loaded);
  // Advancing by 0 ms lets the pending promise callbacks run.
  await vi.advanceTimersByTimeAsync(0);
  expect(cancelOrder).toHaveBeenCalledTimes(isCancelled ? 1 : 0);
  expect(overlays.top()?.options['message']).toBe(isCancelled ? undefined : '订单状态已变化，未提交取消');
});

it('an order that was just paid loads silently until it looks paid, but not while it is being cancelled', async () => {
  const page = openOrder();
  const { state } = page.componentInstance;
  TestBed.inject(PerhapsPaidOrders).add('7', true);
  const loads: string[] = [];
  // The tests share `getOrder`, so this implementation would otherwise stay in place for the later
  // ones.
  onTestFinished(() => void getOrder.mockReset());
  getOrder.mockImplementation(() => {
    loads.push(isLoadingSilently() ? 'silent' : 'for the user');
    // The first two loads return the unpaid order, the third the one with the status "PreBilled",
    // which looks paid.
    return of({ ...(loads.length < 3 ? unpaid : waiting) });
  });
  // Goes second by second, so that change detection runs between the timers and not just once at
  // the end. Returns all loads so far, not only those of the last seconds.
  const loadsAfter = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      await vi.advanceTimersByTimeAsync(1000);
      page.detectChanges();
    }
    return loads;
  };
  expect(await loadsAfter(4)).toEqual(['silent']);
  const answer = new Subject<Order>();
  // This response replaces the implementation above for one call, so the load that belongs to the
  // cancellation doesn't appear in `loads`.
  getOrder.mockReturnValueOnce(answer);
  state.confirmedCancel()();
  expect(await loadsAfter(7)).toEqual(['silent']);
  answer.error(new Error('offline'));
  // The failed load ends the cancellation, and loading resumes: first once with visible errors,
  // then silently again.
  expect(await loadsAfter(12)).toEqual(['silent', 'for the user', 'silent']);
});

describe('an order that can be paid only later', () => {
  const placed: Order = { ...unpaid, canBePaid: false, status: 'Submitted' };

  // Opens the page with the placed order, then lets `getOrder` return `later`, so the first load
  // is neither counted nor required to be silent. The returned function lets the seconds pass and
  // counts the loads within them.
  async function open(later: Order = placed) {
    getOrder.mockReset().mockReturnValue(of(placed));
    onTestFinished(() => {
      getOrder.mockReset();
      // The visibility outlasts a test, so it is restored even if a check fails while the app is
      // hidden.
      setVisibility('visible');
    });
    const page = openOrder();
    getOrder.mockClear().mockImplementation(() => {
      expect(isLoadingSilently()).toBe(true);
      return of({ ...later });
    });
    const loadsWithin = async (seconds: number) => {
      getOrder.mockClear();
      for (let second = 0; second < seconds; second++) {
        await vi.advanceTimersByTimeAsync(1000);
        page.detectChanges();
      }
      return getOrder.mock.calls.length;
    };
    return loadsWithin;
  }

  it('loads every 20 s for five minutes', async () => {
    const loadsWithin = await open();
    // No load in 19 s, one when the next 2 s pass the 20 s mark, and 14 in the ten minutes after
    // that: 15 loads, 20 s apart, make five minutes.
    expect([await loadsWithin(19), await loadsWithin(2), await loadsWithin(600)]).toEqual([0, 1, 14]);
  });

  it('loads only until it can be paid', async () => {
    // The status stays "Submitted", so it is `canBePaid` alone that ends the loading after the
    // first response.
    const loadsWithin = await open({ ...unpaid, status: 'Submitted' });
    expect(await loadsWithin(600)).toBe(1);
  });

  it('does not load while the user is in another app, but when they return after 20 s', async () => {
    const loadsWithin = await open();
    setVisibility('hidden');
    // 400 s are longer than the five minutes, yet 15 loads still follow below: the time in another
    // app doesn't use up the limit.
    expect(await loadsWithin(400)).toBe(0);
    setVisibility('visible');
    expect(await loadsWithin(1)).toBe(1);
    // So short an absence must not start a load on the return.
    leaveAppFor(0.3);
    expect(await loadsWithin(1)).toBe(0);
    expect(await loadsWithin(600)).toBe(15);
  });
});
