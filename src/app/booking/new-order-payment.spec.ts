import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, defer, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PayModalService } from '@app/payment/pay-modal.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { NewOrderPayment } from './new-order-payment';

const closed: Partial<PayableOrder> = { paymentStatus: 'UnPaid' };
const soon = { ...closed, canBePaidSoon: true };
const open = { canBePaid: true };

it.each<[string, Partial<PayableOrder>[], string | undefined, number]>([
  ['can be paid opens the pay sheet', [open], undefined, 1],
  ['can be paid after a moment opens the pay sheet then', [soon, soon, open], undefined, 3],
  ['cannot be paid yet opens no pay sheet', [closed, open], 'closed', 1],
  ['is already paid opens no pay sheet', [{ paymentStatus: 'Paid' }], 'settled', 1],
  ['does not become payable in time opens no pay sheet', [soon], 'closed', 6],
])('a new order that %s', async (_, answers, kind, requestCount) => {
  vi.useFakeTimers();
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
  const getDetail = vi.fn(() => answers[Math.min(getDetail.mock.calls.length, answers.length) - 1]);
  class HotelPayment extends NewOrderPayment {
    protected readonly bizType = 'Hotel';
    protected loadPayable = (): Observable<PayableOrder> =>
      defer(() => of({ payMode: 'Personally' as const, paymentAmount: 1, canBePaid: false, ...getDetail() }));
    openPaymentResult = async () => true;
  }
  const payment = TestBed.runInInjectionContext(() => new HotelPayment());
  const ended = vi.fn();
  void payment.payNewOrder('7', () => true).then(ended);
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  expect(ended.mock.calls).toEqual(kind ? [[{ kind }]] : []);
  expect(showPayModal).toHaveBeenCalledTimes(kind ? 0 : 1);
  expect(getDetail).toHaveBeenCalledTimes(requestCount);
});
