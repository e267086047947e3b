/*
 * Checks the rules for paying, cancelling, refunding and changing an order, and the text for a
 * pending approval. The cases build small partial orders and pass the time in as a number, so no
 * clock has to be faked.
 */
import type { IntFlightOrderDetail } from '../../order-records';
import { allowedActionsOf, approvalOf, secondsToPay } from './allowed-actions';

/**
 * `more` is spread last, so a case can replace a whole top-level field, but nested objects aren't
 * merged.
 */
const order = (more: Partial<IntFlightOrderDetail> = {}) =>
  ({
    canPayment: true,
    canCancelApply: true,
    passengers: [],
    bookingInfo: { createTime: '2026-03-05 09:00:00', bookingTime: '', orderSource: '' },
    ...more,
  }) as unknown as IntFlightOrderDetail;

// 09:00:00 in China is 01:00:00 UTC. One second later 1800 - 1 = 1799 seconds are left, and at
// 01:30:00 exactly none.
it.each([
  ['2026-03-05T01:00:01Z', 1799, true],
  ['2026-03-05T01:29:59Z', 1, true],
  ['2026-03-05T01:30:00Z', 0, false],
])('at %s an order can be paid for %d more seconds, in any time zone', (now, seconds, isOpen) => {
  const waitTime = secondsToPay(order(), Date.parse(now));
  expect(waitTime).toBe(seconds);
  expect(allowedActionsOf(order(), waitTime)).toMatchObject({ canPay: isOpen, canCancel: isOpen });
});

it.each([undefined, '', '刚刚'])('an order created at "%s" has no countdown, and can be paid', createTime => {
  const ageless = order({ bookingInfo: { createTime } as IntFlightOrderDetail['bookingInfo'] });
  const waitTime = secondsToPay(ageless, 0);
  expect(waitTime).toBe(0);
  expect(allowedActionsOf(ageless, waitTime)).toMatchObject({ canPay: true, canCancel: true });
});

// `waitTime` is 0 here too, but without `canPayment` that doesn't mean a missed deadline, so
// cancelling stays allowed.
it('the time to pay affects only unpaid orders', () => {
  const passengers = [{ canReturnApply: true }, {}] as IntFlightOrderDetail['passengers'];
  const paid = order({ canPayment: false, passengers });
  expect(secondsToPay(paid, 0)).toBe(0);
  expect(allowedActionsOf(paid, 0)).toEqual({
    canPay: false,
    canCancel: true,
    canReturn: true,
    canChange: false,
  });
});

it.each([
  ['Submitted', false, '出差申请待审批'],
  ['Submitted', true, ''],
  ['WaitTicket', false, '出差申请待审批'],
  ['TicketFailed', false, ''],
  ['Cancelled', false, ''],
])('with the status %s, an undecided approval (can be paid: %s) reads "%s"', (status, canPayment, text) => {
  const baseInfo = { status } as IntFlightOrderDetail['baseInfo'];
  const passengers = [{ approvalNo: 'SP1', approvalStatus: 'WaitApproval' }];
  expect(approvalOf(order({ baseInfo, canPayment, passengers } as Partial<IntFlightOrderDetail>))).toBe(text);
});
