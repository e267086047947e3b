/*
 * Checks that an old time left of 0 doesn't keep the pay button hidden after an order turns
 * payable. The order is loaded twice through the real OrderDetailService, with stubs in place of
 * its HTTP services. Between the loads, canBePaid changes to true and the request for the
 * remaining time begins to fail. The stubs emit synchronously, so each expectation can follow its
 * load without waiting.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router, convertToParamMap } from '@angular/router';
import { EMPTY, of, throwError } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RouterService } from '@app/core/navigation/router.service';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FlightOrderNetCheckInHttpService } from '../flight-order-net-check-in-http.service';
import { FlightOrderOperationHttpService } from '../flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';
import { FlightAuthorizationService } from './flight-authorization.service';
import { OrderDetailService } from './order-detail.service';

it('an order that has become payable can be paid, although its time to pay fails to load', () => {
  const orderWith = (canBePaid: boolean) =>
    of({ id: '7', paymentStatus: 'UnPaid', passengers: [], flightOrderOperation: { canBePaid } });
  // The operation sets canBePaid, while paymentStatus stays UnPaid in both loads, so each load
  // also asks for the time left.
  const getFlightOrderDetail = vi.fn(() => orderWith(false));
  const getPaymentRestTime = vi.fn(() => of(0));
  const url = '/tabs/tmc/orders/flight-detail/7';
  TestBed.configureTestingModule({
    providers: [
      OrderDetailService,
      provideOverlays(new FakeOverlays()),
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ orderId: '7' }) } } },
      { provide: Router, useValue: { events: EMPTY, currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => url } },
      { provide: UnconfirmedOrdersService, useValue: { markKnown: vi.fn() } },
      { provide: FlightOrderQueryHttpService, useValue: { getFlightOrderDetail } },
      { provide: FlightOrderOperationHttpService, useValue: {} },
      { provide: FlightOrderNetCheckInHttpService, useValue: { getNetCheckInStatus: () => of(null) } },
      { provide: OrderTimerService, useValue: { getPaymentRestTime } },
      { provide: FlightAuthorizationService, useValue: { find: () => of('') } },
    ],
  });
  // The first load stores a time left of 0.
  const state = TestBed.inject(OrderDetailService);
  state.record.load();
  expect(state.flags()?.canBePaid).toBe(false);
  getFlightOrderDetail.mockReturnValue(orderWith(true));
  getPaymentRestTime.mockReturnValue(throwError(() => new Error('offline')));
  // Since canBePaid goes from false to true, the service clears the stored 0 before it sends the
  // request. The error then turns undefined into Infinity, which counts as time left. Without the
  // clearing, the 0 would survive the error and the flag would stay false.
  state.record.load();
  expect(state.flags()?.canBePaid).toBe(true);
});
