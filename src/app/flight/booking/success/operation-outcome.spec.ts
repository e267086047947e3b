import type { FlightOperationResult, FlightOrderDetail } from '../../shared/order-records';
import { operationOutcome } from './operation-outcome';

const record = (operation: string, status?: string, more: Partial<FlightOperationResult> = {}) =>
  ({ orderId: '1', operation, status, success: status !== 'PAID_FAIL', ...more }) as FlightOperationResult;
const billed = { payMode: 'CorpCredit', paymentStatus: 'PreBilled' } as const;
const unbilled = { payMode: 'CorpCredit', paymentStatus: 'UnPaid' } as const;
/** The gateway may send "PreBilled" before the payment, too. */
const billedEarly = { ...billed, flightOrderOperation: { canBePaid: true } } as const;
const paid = { payMode: 'Personally', paymentStatus: 'Paid' } as const;
const payable = {
  payMode: 'Personally',
  paymentStatus: 'UnPaid',
  flightOrderOperation: { canBePaid: true },
} as const;
const unpaid = { payMode: 'Personally', paymentStatus: 'UnPaid' } as const;
const onCredit = '您的订单已支付成功，请注意航班起飞时间';

it.each([
  [record('payOrder', 'PAID_SUCCESS'), billed, '支付成功', onCredit, 'success'],
  [record('payOrder', 'PAID_FAIL'), unbilled, '支付失败', '支付失败', 'failure'],
  [record('payOrder', 'PAID_FAIL'), billed, '支付成功', onCredit, 'success'],
  [record('payOrder', 'PAID_FAIL'), billedEarly, '支付失败', '支付失败', 'failure'],
  [record('returnOrder', 'RETURN_SUCCESS'), billed, '退票申请', '退票申请已成功提交', 'success'],
  [record('changeOrder'), unbilled, '改签申请', '您已成功提交改签申请，请耐心等待处理', 'success'],
  [record('netCheckInOrder', '', { appliedPassengers: '周予安' }), billed, '值机申请', '周予安', 'success'],
  [record('payOrder', 'PAID_POLLING'), unpaid, '订单支付', '已支付，确认结果中', 'wait'],
  // The organisation was to pay for the order `unbilled` on credit, but the user has paid with their own
  // money: only such payments have a `transactionId`. The gateway hasn't confirmed the payment yet, so the
  // page waits.
  [
    record('payOrder', 'PAID_POLLING', { transactionId: 't' }),
    unbilled,
    '订单支付',
    '已支付，确认结果中',
    'wait',
  ],
  [record('payOrder', 'PAID_FAIL'), paid, '订单支付', '支付成功', 'success'],
  [record('payOrder', 'BUSY'), unpaid, '订单支付', '系统繁忙，请稍后重试', 'failure'],
  [record('payOrder', 'CLOSED'), unpaid, '订单支付', '订单已关闭', 'failure'],
  [record('payOrder', 'ERROR'), unpaid, '订单支付', '', 'failure'],
  [record('payOrder'), unpaid, '订单支付', '', 'failure'],
  [record('changeOrder', 'CHANGE_SUCCESS'), unpaid, '订单改签', '改签申请提交成功', 'success'],
  [record('changeOrder', 'CHANGE_SUCCESS'), payable, '订单改签', '改签待支付', 'wait'],
  // The result page is opened again after the time to pay for the change is over.
  [
    record('changeOrder', 'CHANGE_SUCCESS'),
    { ...unpaid, status: 'Cancelled' as const },
    '订单改签',
    '改签未完成',
    'failure',
  ],
  [record('returnOrder', 'RETURN_SUCCESS'), paid, '订单退订', '退订申请提交成功', 'success'],
  [record('payOrder', 'PAID_FAIL'), undefined, '订单支付', '支付失败', 'failure'],
])('the result %o of the order %o shows "%s" and "%s"', (result, order, title, message, img) => {
  expect(operationOutcome(result, order)).toMatchObject({ title, message, img });
});

it.each([
  ['WaitAuthorize', record('payOrder', 'PAID_SUCCESS'), billed, '授权通过后出票'],
  ['WaitAuthorize', record('payOrder', 'PAID_SUCCESS', { transactionId: 't' }), unbilled, '授权通过后出票'],
  ['Passed', record('payOrder', 'PAID_SUCCESS'), billed, undefined],
  ['WaitAuthorize', record('payOrder', 'PAID_FAIL'), unbilled, undefined],
])(
  'with the authorisation "%s", the result %o of the order %o has the note %s',
  (authorizeStatus, result, order, tips) => {
    const passengers = [{ flightOrderTicketBos: [{}, { overrunInfo: { authorizeStatus } }] }];
    // The status may still be that of an unpaid order.
    const waiting = { ...order, status: 'Submited', passengers } as unknown as FlightOrderDetail;
    expect(operationOutcome(result, waiting).tips).toBe(tips);
  },
);
