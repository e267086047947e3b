/*
 * Checks that `openPaymentResult()` goes home first and then to the order if the payment hasn't
 * succeeded, and that a toast follows just for a personal payment.
 */
import { TestBed } from '@angular/core/testing';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayResult } from '@app/payment/order-payment';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { NewHotelOrderPayment } from './new-hotel-order-payment.service';

it.each([
  [{ kind: 'personal', status: 'PAID_FAIL', success: false }, ['支付未完成']],
  [{ kind: 'left' }, []],
  // The pay sheet has said why the payment has failed.
  [{ kind: 'failed', error: undefined }, []],
] satisfies [OrderPayResult, string[]][])('result %j opens the order and shows %j', async (result, said) => {
  const steps: string[] = [];
  // The name is recorded as soon as the stub is called, so even the toast, which the service
  // doesn't await, is in the list in time.
  const step = (name: string) => async () => void steps.push(name);
  TestBed.configureTestingModule({
    providers: [
      NewHotelOrderPayment,
      { provide: HotelOrderQueryHttpService, useValue: {} },
      { provide: RouterService, useValue: { backToHome: step('home') } },
      { provide: OrderCentreService, useValue: { openOrder: step('order') } },
      { provide: ToastService, useValue: { showToast: (text: string) => step(text)() } },
    ],
  });
  await TestBed.inject(NewHotelOrderPayment).openPaymentResult('7', result);
  // Comparing the whole list also proves the order of the steps and that no further message
  // appears.
  expect(steps).toEqual(['home', 'order', ...said]);
});
