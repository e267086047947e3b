/*
 * Tests how the result page judges a payment and what it stores. The table checks `payOutcome`
 * with combinations of pay mode, order state and stored result. The other test runs `loadData`
 * with stubs and destroys the injector halfway.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import type { IntFlightOrderDetail } from '../../order-records';
import { payableOf } from '../../orders/payable-order';
import { OperationResultService, payOutcome } from './operation-result.service';

// The order's state outweighs the stored result. In the last row the record says `success: false`
// and `BUSY`, yet a `Ticketing` order counts as paid. In the fourth, `success: true` with
// `PAID_POLLING` must still show as waiting.
it.each([
  ['CorpCredit', 'WaitTicket', { success: false }, '您的订单已支付成功，请注意航班起飞时间', 'success'],
  ['CorpCredit', 'WaitPay', { success: false }, '支付失败', 'failure'],
  ['Personally', 'WaitPay', { success: false, status: 'PAID_FAIL' }, '支付失败', 'failure'],
  ['Personally', 'WaitPay', { success: true, status: 'PAID_POLLING' }, '已支付，确认结果中', 'wait'],
  ['Personally', 'Ticketing', { success: false, status: 'BUSY' }, '支付成功', 'success'],
])('paid by %s, an order in the state %s decides the result', (payMode, status, result, message, img) => {
  const order = payableOf({ baseInfo: { payMode, status }, feeInfo: {} } as IntFlightOrderDetail);
  const record = { orderId: '1', operation: 'payOrder', ...result } as const;
  expect(payOutcome(record, order)).toMatchObject({ message, img });
});

it('the payment result is also stored if the user leaves the page before the order has loaded', async () => {
  const order$ = new Subject<IntFlightOrderDetail>();
  const savePaymentStatus = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      OperationResultService,
      { provide: IntFlightOrderQueryHttpService, useValue: { queryOrderDetail: () => order$ } },
      { provide: PageDataService, useValue: { get: () => of({ orderId: '7', success: true }) } },
      { provide: UnconfirmedOrdersService, useValue: { savePaymentStatus } },
      { provide: OutcomeLeaveService, useValue: {} },
      { provide: PaymentWaitService, useValue: {} },
      { provide: RouterService, useValue: {} },
    ],
  });
  const loaded = TestBed.inject(OperationResultService).loadData();
  // `loadData` reads the stored record first, so the order is requested a little later. Emitting
  // before the subscription would lose the value, because a `Subject` doesn't replay.
  await vi.waitFor(() => expect(order$.observed).toBe(true));
  // Destroys the injector while the order is still loading, which stands for the user leaving the
  // page.
  TestBed.resetTestingModule();
  order$.next({ baseInfo: {}, feeInfo: {} } as IntFlightOrderDetail);
  await loaded;
  // The record has no status, so `success: true` is stored as `PAID_SUCCESS`.
  expect(savePaymentStatus).toHaveBeenCalledWith('7', 'PAID_SUCCESS');
});
