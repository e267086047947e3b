import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router, convertToParamMap } from '@angular/router';
import { EMPTY, type Observable, Subject, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { leaveAppFor } from '@testing/absence';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { PayableOrderPageState } from './payable-order-page-state';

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

function openOrder() {
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ orderId: '7' }) } } },
      { provide: Router, useValue: { events: EMPTY, currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => '/tabs/tmc/orders/hotel-detail/7' } },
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
