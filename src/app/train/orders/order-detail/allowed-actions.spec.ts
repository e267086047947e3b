/*
 * Checks which actions a train order offers around its time limits, and which text names the thing
 * that it waits for. The first table fixes the edges: with the default rules, 30 minutes before
 * departure still allow an action and 29 don't, while 0 s to pay leave only cancelling. The second
 * table fixes the precedence: authorisation comes before approval, and a payment that is allowed
 * now silences both.
 */
import { DefaultTrainRule } from '@app/core/constants';
import type { TrainOrder } from '../../order-records';
import { allowedActionsOf, awaitedOf } from './allowed-actions';

const unpaid = { canBePaid: true, canBeCanceled: true };
const issued = { canBeReturned: true, canBeChanged: true };

it.each([
  [unpaid, 30, 60, 'canBeCanceled canBePaid'],
  [unpaid, 30, 0, 'canBeCanceled'],
  [unpaid, 29, 60, ''],
  [{ canBeCanceled: true }, 30, 60, ''],
  [issued, 30, 0, 'canBeReturned canBeChanged'],
  [issued, 29, 0, ''],
  [undefined, 300, 60, ''],
])('for %o, %i minutes before departure and %i s to pay: %s', (operation, minutes, seconds, names) => {
  // Only the second passenger has an `operation`, so these rows fail if the flags are read from
  // the first passenger alone.
  const order = { passengers: [{ passengerName: '甲' }, { passengerName: '乙', operation }] } as TrainOrder;
  const flags = allowedActionsOf(order, DefaultTrainRule, minutes, seconds);
  // Joins the names of the set flags in the order of the returned object's keys, so
  // `canBeReturned` has to stay before `canBeChanged` there.
  expect(
    Object.entries(flags)
      .filter(([, isSet]) => isSet)
      .map(([name]) => name)
      .join(' '),
  ).toBe(names);
});

const authorization = { overrunInfo: { authorizeStatus: 'WaitAuthorize' } };
const approval = { approvalInfo: { approvalNo: 'SP1', approvalStatus: 'WaitApproval' } };

it.each([
  ['Occupied', 'UnPaid', { ...authorization, ...approval }, '待授权'],
  ['Occupied', 'UnPaid', approval, '出差申请待审批'],
  ['Occupied', 'Paid', approval, '已支付，等待出票'],
  ['WaitTicket', 'Paid', authorization, '待授权'],
  ['TicketSuccess', 'Paid', approval, ''],
  ['Occupied', 'UnPaid', { ...authorization, operation: unpaid }, ''],
  ['Occupied', 'UnPaid', { ...approval, operation: unpaid }, ''],
])(
  'an order with the status %s (%s) and the passenger %o waits for "%s"',
  (status, paid, passenger, text) => {
    const passengers = [{ passengerName: '甲' }, { passengerName: '乙', ...passenger }];
    expect(awaitedOf({ status, paymentStatus: paid, passengers } as TrainOrder)).toBe(text);
  },
);
