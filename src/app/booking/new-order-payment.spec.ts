/*
 * Runs payNewOrder with a minimal subclass and a faked pay sheet, to see which loaded orders lead
 * to the sheet and which end as settled. The loading cover is replaced by one that passes the
 * order through unchanged.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PayModalService } from '@app/payment/pay-modal.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { NewOrderPayment } from './new-order-payment';

// Being billed doesn't settle an order that can still be paid, and neither does canBePaid being
// false without a payment status.
it.each<[string, Partial<PayableOrder>, string | undefined]>([
  ['can be paid opens the pay sheet', { canBePaid: true, paymentStatus: 'UnPaid' }, undefined],
  [
    'can be paid although it is already billed does so, too',
    { canBePaid: true, paymentStatus: 'Billed' },
    undefined,
  ],
  ['cannot be paid yet opens the pay sheet, too', { canBePaid: false }, undefined],
  ['is already paid opens no pay sheet', { canBePaid: false, paymentStatus: 'PreBilled' }, 'settled'],
])('a new order that %s', async (_, order, kind) => {
  // The sheet never answers, so payNewOrder stays pending once it is open.
  const showPayModal = vi.fn(() => NEVER);
  TestBed.configureTestingModule({
    providers: [
      { provide: PayModalService, useValue: { showPayModal } },
      {
        provide: LoadingService,
        useValue: { cover: (_text: string, order$: Observable<unknown>) => order$ },
      },
    ],
  });
  const loadPayable = vi.fn(() => of({ paymentAmount: 90, ...order } as PayableOrder));
  class HotelPayment extends NewOrderPayment {
    protected readonly bizType = 'Hotel';
    protected loadPayable = loadPayable;
    openPaymentResult = async () => true;
  }
  const payment = TestBed.runInInjectionContext(() => new HotelPayment());
  const ended = vi.fn();
  void payment.payNewOrder('7', () => true).then(ended);
  // Exactly one of the two happens: the sheet opens (0 + 1) or the payment ends without it (1 +
  // 0).
  await vi.waitFor(() => expect(ended.mock.calls.length + showPayModal.mock.calls.length).toBe(1));
  expect(ended.mock.calls).toEqual(kind ? [[{ kind }]] : []);
  expect(loadPayable).toHaveBeenCalledOnce();
});
