import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { PayModalService } from '@app/payment/pay-modal.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { NewOrderPayment } from './new-order-payment';

it.each<[string, Partial<PayableOrder>, string | undefined, number]>([
  ['can be paid', { canBePaid: true }, undefined, 1],
  ['waits for somebody', { paymentStatus: 'UnPaid' }, 'closed', 0],
  ['costs nothing', { paymentStatus: 'Paid' }, 'settled', 0],
])('an order that %s', async (_, more, how, sheets) => {
  const showPayModal = vi.fn(() => NEVER);
  TestBed.configureTestingModule({ providers: [{ provide: PayModalService, useValue: { showPayModal } }] });
  const order = { payMode: 'Personally', paymentAmount: 1, canBePaid: false, ...more } as PayableOrder;
  const payment = TestBed.runInInjectionContext(
    () =>
      new NewOrderPayment(
        'Hotel',
        () => of(order),
        loaded => loaded,
      ),
  );
  const ending = payment.pay('7', () => true);
  if (how) expect(await ending).toEqual({ how });
  else await vi.waitFor(() => expect(showPayModal).toHaveBeenCalled());
  expect(showPayModal).toHaveBeenCalledTimes(sheets);
});
