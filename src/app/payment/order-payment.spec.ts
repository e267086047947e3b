/*
 * Runs `OrderPayment` through whole payments with a simulated pay sheet, and checks the reported
 * result, the number of order look-ups and whether another sheet opens. `setUp` supplies a
 * `Subject` as the sheet and a `loadOrder` mock, whose answers decide what is found out about the
 * order. A typical test starts `pay`, waits until the sheet is observed, emits a result and moves
 * the fake clock on. The wait matters, because a `Subject` drops values that nobody observes.
 * `PerhapsPaidOrders` isn't replaced, so what it remembers is shared by all pages of a test.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, type Observable, Subject, of, throwError } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import type { PayMode } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { OrderPayment, type OrderToPay } from './order-payment';
import { PayModalService } from './pay-modal.service';
import { PerhapsPaidOrders } from './perhaps-paid-orders';
import type { PayModalProps, PayModalResult } from './sheet-records';

interface Order {
  paymentStatus: string;
  canBePaid: boolean;
}
const order = { payMode: 'CorpCredit', orderId: '2', bizType: 'Train', price: 90 } as PayModalProps;
const unpaid: Order = { paymentStatus: 'UnPaid', canBePaid: true };
const paid: Order = { paymentStatus: 'PreBilled', canBePaid: false };
/**
 * Can't be paid, just like `paid`, but its status still says unpaid. It shows that `canBePaid:
 * false` alone doesn't prove a payment.
 */
const gone: Order = { paymentStatus: 'UnPaid', canBePaid: false };
const failed = (error: AppError) => ({ success: false, status: 'PAID_FAIL', error }) as PayModalResult;
const refused = new AppError(ErrorType.business, 7, '订单已支付');
const lost = new AppError(ErrorType.http, ErrorCode.offline, '');
/**
 * Has the same error type as `wrong` below; only the code tells the two apart.
 */
const fault = new AppError(ErrorType.system, ErrorCode.serverError, '授信额度不足');
const wrong = new AppError(ErrorType.system, ErrorCode.wrongParameter, '');

// The tests skip up to 30 seconds of waiting in this way. `vi.waitFor` moves the fake clock on by
// itself while it polls.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function setUp() {
  // Every sheet of a test is this same subject, so `observed` tells whether one is open at the
  // moment.
  const sheet = new Subject<PayModalResult | undefined>();
  const showPayModal = vi.fn((_: PayModalProps) => sheet);
  const loadOrder = vi.fn((): Observable<Order> => of(unpaid));
  // Passes the request through unchanged, so no loading overlay is involved.
  const cover = (_text: string, order$: Observable<unknown>) => order$;
  TestBed.configureTestingModule({
    providers: [
      { provide: PayModalService, useValue: { showPayModal } },
      { provide: LoadingService, useValue: { cover } },
    ],
  });
  // Each call stands for another page that shows the order. The services stay the same, as they
  // belong to the injector and not to the page.
  const openPage = () =>
    TestBed.runInInjectionContext(() => new OrderPayment(loadOrder, ({ canBePaid }) => canBePaid));
  const payment = openPage();
  /** Pays once; the pay sheet closes with `result`. */
  const payAndEnd = async (result?: PayModalResult) => {
    // Not awaited yet: the promise can't resolve before the sheet has emitted below.
    const payResult = payment.pay(order);
    await vi.waitFor(() => expect(sheet.observed).toBe(true));
    sheet.next(result);
    // Leaves time for the repeated look-ups that follow a lost response.
    await vi.advanceTimersByTimeAsync(10_000);
    return payResult;
  };
  return { openPage, payment, sheet, showPayModal, loadOrder, payAndEnd };
}

it('only one pay sheet opens, even while the app still finds out who pays', async () => {
  const { payment, sheet, showPayModal } = setUp();
  const payMode = new Subject<PayMode>();
  const first = payment.pay({ ...order, payMode });
  // The payment mode is still pending here, so no sheet exists yet. The second call must
  // nevertheless be turned away, with undefined.
  expect([payment.isPaying(), await payment.pay(order)]).toEqual([true, undefined]);
  payMode.next('CorpCredit');
  await vi.waitFor(() => expect(showPayModal).toHaveBeenCalledOnce());
  expect(await payment.pay(order)).toBeUndefined();
  // A sheet that closes without a result counts as left, and payment is possible again.
  sheet.next(undefined);
  expect([await first, payment.isPaying()]).toEqual([{ kind: 'left' }, false]);
});

// The third column holds only what should differ from `order` in the call that opens the sheet.
it.each<[string, Partial<OrderToPay>, object]>([
  ['an order without a payment mode', { payMode: undefined }, { payMode: 'CorpCredit' }],
  ['an order whose payment mode is ""', { payMode: of('' as PayMode) }, { payMode: 'CorpCredit' }],
  ['an order without an amount', { price: undefined }, { price: 0 }],
])('the pay sheet that opens for %s', async (_, more, expected) => {
  const { payment, showPayModal } = setUp();
  // An explicit undefined in `more` overrides the value from `order`, so the expected default has
  // to come from `OrderPayment`. The promise stays pending, because the sheet never emits.
  void payment.pay({ ...order, ...more });
  await vi.advanceTimersByTimeAsync(0);
  expect(showPayModal.mock.calls).toEqual([[{ ...order, ...expected }]]);
});

it('no pay sheet opens for an order that turns out to be unpayable', async () => {
  const { payment, showPayModal } = setUp();
  // `EMPTY` completes without a payment mode, which is how an unpayable order shows itself here.
  void payment.pay({ ...order, payMode: EMPTY });
  await vi.advanceTimersByTimeAsync(0);
  expect(showPayModal).not.toHaveBeenCalled();
});

const failures = {
  'a business error': refused,
  'a rejected parameter': wrong,
  'a fault of the gateway': fault,
  'a lost response': lost,
};
const orders = {
  unpaid: of(unpaid),
  paid: of(paid),
  'neither paid nor payable': of(gone),
  unknown: throwError(() => lost),
};
// A paid order always gives "settled", whatever the error was. Otherwise the error decides: a
// business error means "failed" even if the order can't be loaded, while a lost response stays
// "unsure" even if the order still looks unpaid, since the payment may yet arrive. After a fault
// of the gateway, the order's state makes the difference between "failed", "closed" and "unsure".
it.each<[string, keyof typeof failures, keyof typeof orders]>([
  ['failed', 'a business error', 'unpaid'],
  ['settled', 'a business error', 'paid'],
  ['failed', 'a business error', 'unknown'],
  ['failed', 'a rejected parameter', 'unpaid'],
  ['settled', 'a lost response', 'paid'],
  ['failed', 'a fault of the gateway', 'unpaid'],
  ['settled', 'a fault of the gateway', 'paid'],
  ['closed', 'a fault of the gateway', 'neither paid nor payable'],
  ['unsure', 'a fault of the gateway', 'unknown'],
  ['unsure', 'a lost response', 'neither paid nor payable'],
  ['unsure', 'a lost response', 'unpaid'],
  ['unsure', 'a lost response', 'unknown'],
])('the payment result is "%s" after %s if the order is %s', async (kind, failure, order) => {
  const { loadOrder, payAndEnd } = setUp();
  loadOrder.mockReturnValue(orders[order]);
  expect(await payAndEnd(failed(failures[failure]))).toMatchObject({ kind });
});

it('a payment that the gateway finishes a few seconds after the lost response is found', async () => {
  const { loadOrder, payAndEnd } = setUp();
  // Neither an error nor an unpaid order may end the search: only the fourth look finds the
  // payment.
  loadOrder
    .mockReturnValueOnce(throwError(() => lost))
    .mockReturnValueOnce(of(unpaid))
    .mockReturnValueOnce(throwError(() => refused))
    .mockReturnValueOnce(of(paid));
  expect(await payAndEnd(failed(lost))).toEqual({ kind: 'settled' });
  expect(loadOrder).toHaveBeenCalledTimes(4);
});

it('the search for a late result ends when another identity takes over', async () => {
  const { payment, sheet, loadOrder } = setUp();
  const result = payment.pay(order);
  await vi.waitFor(() => expect(sheet.observed).toBe(true));
  sheet.next(failed(lost));
  await vi.advanceTimersByTimeAsync(1500);
  await TestBed.inject(StorageService).cacheAccountLoginResult({ accountToken: 'b', employeeToken: 'b' });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await result).toBeUndefined();
  // The count stops at two although ten more seconds have passed. In the test above, the same kind
  // of search goes on to a fourth look.
  expect(loadOrder).toHaveBeenCalledTimes(2);
});

it('the result is unknown until a later look at the order has found it unpaid', async () => {
  const { payment, payAndEnd, sheet, loadOrder } = setUp();
  await payAndEnd(failed(lost));
  expect(payment.isResultUnknown()).toBe(true);
  // A look that fails proves nothing, so the result stays unknown and this call opens no sheet to
  // wait for.
  loadOrder.mockReturnValueOnce(throwError(() => lost));
  await payment.pay(order);
  expect(payment.isResultUnknown()).toBe(true);
  // This time the order loads as unpaid. That settles the question, and a new sheet may open.
  const second = payment.pay(order);
  await vi.waitFor(() => expect(sheet.observed).toBe(true));
  sheet.next(undefined);
  await second;
  expect(payment.isResultUnknown()).toBe(false);
});

it('after a lost response the order is loaded before it can be paid again, also on another page', async () => {
  const { openPage, loadOrder, showPayModal, payAndEnd } = setUp();
  await payAndEnd(failed(lost));
  const payment = openPage();
  // The first attempt can't load the order and stays unsure; the second finds it paid.
  loadOrder.mockReturnValueOnce(throwError(() => lost)).mockReturnValueOnce(of(paid));
  expect([await payment.pay(order), await payment.pay(order)]).toEqual([
    { kind: 'unsure' },
    { kind: 'settled' },
  ]);
  // The one call belongs to the payment inside `payAndEnd`; the new page has opened no sheet.
  expect(showPayModal).toHaveBeenCalledOnce();
});

it('if the login has expired after a lost response, the user sees nothing about the payment', async () => {
  const { loadOrder, payAndEnd } = setUp();
  // The expired login comes from the look-up of the order, not from the payment itself.
  loadOrder.mockReturnValue(throwError(() => new AppError(ErrorType.auth, 1120, '')));
  expect(await payAndEnd(failed(lost))).toBeUndefined();
});

it('an order that was just paid opens no second pay sheet', async () => {
  const { payment, showPayModal, loadOrder, payAndEnd } = setUp();
  expect(await payAndEnd({ success: true, status: 'PAID_SUCCESS' } as PayModalResult)).toEqual({
    kind: 'credit',
  });
  // From now on the order loads as paid, which the second attempt notices before it would open a
  // sheet.
  loadOrder.mockReturnValue(of(paid));
  expect(await payment.pay(order)).toEqual({ kind: 'settled' });
  expect(showPayModal).toHaveBeenCalledOnce();
});

// `seconds` is the time between the first result and the second attempt. The last column is the
// result of that attempt, or undefined if a new sheet opens instead. With the order still unpaid,
// a reported success blocks the attempt after 20 seconds but no longer after 30; a payment that is
// merely PAYING doesn't block it at all.
it.each<[string, { status: string; seconds: number; order?: Order }, string | undefined]>([
  ['reported 20 seconds ago', { status: 'PAID_SUCCESS', seconds: 20 }, 'unsure'],
  ['reported by the WeChat app 20 seconds ago', { status: 'PAID_POLLING', seconds: 20 }, 'unsure'],
  ['reported, and the order is paid by now', { status: 'PAID_SUCCESS', seconds: 20, order: paid }, 'settled'],
  ['reported 30 seconds ago', { status: 'PAID_SUCCESS', seconds: 30 }, undefined],
  ['not reported', { status: 'PAYING', seconds: 0 }, undefined],
])(
  'an order that still looks unpaid after a payment is not paid again too early: success %s',
  async (_, { status, seconds, order: later = unpaid }, kind) => {
    const { payment, sheet, showPayModal, loadOrder } = setUp();
    const first = payment.pay({ ...order, payMode: 'Personally' });
    await vi.waitFor(() => expect(sheet.observed).toBe(true));
    sheet.next({ success: true, status, transactionId: 't' } as PayModalResult);
    await first;
    // The next pay sheet first requests the result of a payment whose result is unknown.
    const transactionId = TestBed.inject(PerhapsPaidOrders).transactionIdOf('2');
    expect(transactionId).toBe(status === 'PAYING' ? 't' : undefined);
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    // The first two looks find the order unpaid, and `later` applies from the third on. In the row
    // with `paid`, the second attempt therefore has to look repeatedly before it reports
    // "settled".
    loadOrder.mockReturnValueOnce(of(unpaid)).mockReturnValueOnce(of(unpaid)).mockReturnValue(of(later));
    const second = payment.pay({ ...order, payMode: 'Personally' });
    await vi.advanceTimersByTimeAsync(6000);
    expect(showPayModal).toHaveBeenCalledTimes(kind ? 1 : 2);
    // Where a new sheet opens, one look at the order was enough.
    if (kind) expect(await second).toEqual({ kind });
    else expect(loadOrder).toHaveBeenCalledOnce();
  },
);

it('after a payment, the app forgets an earlier one that WeChat had reported as cancelled', async () => {
  const { payAndEnd } = setUp();
  const perhapsPaid = TestBed.inject(PerhapsPaidOrders);
  perhapsPaid.saveTransactionId('2', 't1');
  // The sheet closes without a result, which says nothing about the earlier payment, so its id has
  // to survive.
  await payAndEnd();
  expect(perhapsPaid.transactionIdOf('2')).toBe('t1');
  await payAndEnd({ success: true, status: 'PAID_SUCCESS' } as PayModalResult);
  expect(perhapsPaid.transactionIdOf('2')).toBeUndefined();
});

it('an order that was paid in another app while the pay sheet was open is noticed when the sheet closes unpaid', async () => {
  const { payment, sheet, loadOrder } = setUp();
  const returned$ = new Subject<void>();
  const found: Order[] = [];
  payment.watchReturns(returned$).subscribe(settled => found.push(settled));
  // No sheet is open, so this return loads the order. It is unpaid, and nothing is emitted.
  returned$.next();
  expect([loadOrder.mock.calls.length, found]).toEqual([1, []]);
  loadOrder.mockReturnValue(of(paid));
  const result = payment.pay(order);
  await vi.waitFor(() => expect(sheet.observed).toBe(true));
  // During a payment, a return must not load the order: the count stays at one. The look is made
  // up for when the sheet closes, and `found` then receives the paid order.
  returned$.next();
  expect(loadOrder).toHaveBeenCalledOnce();
  sheet.next(undefined);
  expect([await result, found]).toEqual([{ kind: 'left' }, [paid]]);
});

it('a closed page opens no pay sheet, but still gets the result of a running payment', async () => {
  const { payment, sheet } = setUp();
  const result = payment.pay(order);
  // Lets `pay` get as far as opening the sheet before the page is closed.
  await Promise.resolve();
  // Destroys the injector, and with it the page that `payment` belongs to.
  TestBed.resetTestingModule();
  sheet.next({ success: true, status: 'PAID_SUCCESS' } as PayModalResult);
  expect(await result).toEqual({ kind: 'credit' });
  expect(await payment.pay(order)).toBeUndefined();
});
