import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router, convertToParamMap } from '@angular/router';
import { EMPTY, type Observable, Subject, of, switchMap, throwError } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { isLoadingSilently } from '@app/core/http/load-silently';
import { RouterService } from '@app/core/navigation/router.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { leaveAppFor } from '@testing/absence';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { PayableOrderPageState } from './payable-order-page-state';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

const unpaid = { payMode: 'CorpCredit', paymentAmount: 90, canBePaid: true } as PayableOrder;
const getOrder = vi.fn((): Observable<PayableOrder> => of(unpaid));

@Component({ template: '' })
class OrderPage {
  readonly state = new PayableOrderPageState<PayableOrder>({
    bizType: 'Hotel',
    getOrder,
    payableOf: order => order,
    statusOf: () => undefined,
    cancelOrder: () => EMPTY,
    openPaymentResult: async () => true,
  });
}

const unconfirmedOrders = { markKnown: vi.fn() };
let url: string;

function openOrder() {
  vi.useFakeTimers();
  url = '/tabs/tmc/orders/hotel-detail/7';
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ orderId: '7' }) } } },
      { provide: Router, useValue: { events: EMPTY, currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => url } },
      { provide: UnconfirmedOrdersService, useValue: unconfirmedOrders },
    ],
  });
  const page = TestBed.createComponent(OrderPage);
  page.componentInstance.state.willEnter();
  page.detectChanges();
  return page;
}

afterEach(() => vi.useRealTimers());

it('a late response from before a cancellation does not show the order as unpaid again', () => {
  const page = openOrder();
  const { state } = page.componentInstance;
  const late = new Subject<PayableOrder>();
  getOrder.mockReturnValueOnce(late);
  leaveAppFor(10);
  vi.advanceTimersByTime(500);
  expect(late.observed).toBe(true);
  const cancelled = { ...unpaid, canBePaid: false };
  getOrder.mockReturnValueOnce(of(cancelled));
  state.loadInFront();
  page.detectChanges();
  late.next(unpaid);
  expect(state.record.value()).toBe(cancelled);
});

it.each<[string, Observable<PayableOrder>, goesTo: string | undefined, known: unknown[][]]>([
  ['has loaded', of(unpaid), undefined, [['7', false]]],
  ['shows the order as paid', of({ ...unpaid, paymentStatus: 'Paid' }), undefined, [['7', true]]],
  ['has failed to load', throwError(() => new Error('503')), undefined, []],
  ['loads after the user has left', of(unpaid), '/tabs/mine', []],
])('when the page of an order %s, the user knows the order: %j', (_name, order$, goesTo, known) => {
  unconfirmedOrders.markKnown.mockClear();
  const late = new Subject<void>();
  getOrder.mockReturnValueOnce(late.pipe(switchMap(() => order$)));
  const page = openOrder();
  if (goesTo) url = goesTo;
  late.next();
  page.detectChanges();
  expect(unconfirmedOrders.markKnown.mock.calls).toEqual(known);
});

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
  const load = (order$: Observable<PayableOrder>) => () => {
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
    getOrder.mockImplementationOnce(load(throwError(() => new Error('offline'))));
    state.willEnter();
  }
  expect(silent).toEqual(isSilent);
  expect(state.record.value()).toBe(order);
});
