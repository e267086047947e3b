/*
 * Checks the rules in `stages.ts` with made-up orders and a clock that stands at 0. Most cases are
 * table rows that give a state and the expected tabs, codes and next stage. The functions look up
 * the rules of "Flight" with `productOf`, which throws for an unregistered product, so the bare
 * import of `areas.ts` must stay.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import '../areas.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  categoriesOf,
  codeOf,
  decidedStep,
  dueStep,
  firstStep,
  paidStep,
  paymentStatusOf,
} from './stages.ts';
import type { OrderState, OrderUnit, Stage } from './stages.ts';

const units = (...states: OrderUnit['state'][]): OrderUnit[] =>
  states.map((state, index) => ({ id: String(index), name: '林知远', state }));

/**
 * An issued flight order with two valid tickets; each test overrides only what it is about.
 * `paidAt` must not be 0, which would count as unpaid.
 */
const order = (change: Partial<OrderState> = {}): OrderState => ({
  bizType: 'Flight',
  flag: 'Normal',
  payMode: 'CorpCredit',
  stage: 'Issued',
  paidAt: 1,
  units: units('Booked', 'Booked'),
  sheets: [],
  ...change,
});

test('each stage allows its actions and lists the order under its tabs', () => {
  const allowed = ({ stage }: { stage: Stage }) => {
    const one = order({ stage });
    const can = {
      pay: canBePaid(one),
      cancel: canBeCancelled(one),
      giveBack: canUnitBeGivenBack(one, one.units[0]),
    };
    return Object.entries(can)
      .filter(([, isAllowed]) => isAllowed)
      .map(([name]) => name)
      .join();
  };
  // "Submitted" and "Submited" are two different status codes, so don't align their spelling.
  const table: [Stage, allowed: string, categories: string, code: string, next: Stage][] = [
    ['Booking', '', 'Processing', 'Submitted', 'UnPaid'],
    ['Occupying', '', 'Processing', 'Occupying', 'UnPaid'],
    ['Verifying', '', 'Processing', 'Submitted', 'UnPaid'],
    ['UnPaid', 'pay,cancel', 'UnPaid', 'Submited', 'Cancelled'],
    ['InApproval', 'cancel', 'Processing', 'WaitTicket', 'Cancelled'],
    ['Issuing', '', 'Processing', 'Ticketing', 'Issued'],
    ['Issued', 'giveBack', 'ToTravel', 'TicketSuccess', 'Issued'],
    ['Failed', '', 'RefundOrCancel', 'TicketFailed', 'Failed'],
    ['Cancelled', '', 'RefundOrCancel', 'Cancelled', 'Cancelled'],
  ];
  for (const [stage, can, categories, code, next] of table) {
    const one = order({ stage });
    assert.equal(allowed(one), can, stage);
    assert.equal(categoriesOf(one, false).join(), categories, stage);
    assert.equal(codeOf(one), code, stage);
    // The tickets have no open request, so an issued order stays "Issued".
    assert.equal(dueStep(one, 0).stage, next, stage);
  }
});

test('the tickets of an issued order decide about its tabs, its status and its payment status', () => {
  // A returned or changed ticket is no longer held, so the third row lacks "ToTravel". One
  // returned ticket of two gives "PartialRefund". In the last row nothing was refunded, so the
  // payment stays "PreBilled".
  const table: [OrderUnit['state'][], categories: string, code: string, payment: string][] = [
    [['ReturnApply', 'Booked'], 'ToTravel,Processing', 'ReturnApply', 'PreBilled'],
    [['Returned', 'Booked'], 'ToTravel,RefundOrCancel', 'Multiple', 'PartialRefund'],
    [['Returned', 'Changed'], 'RefundOrCancel', 'Multiple', 'PartialRefund'],
    [['Returned', 'Returned'], 'RefundOrCancel', 'Returned', 'Refunded'],
    [['Changed', 'Changed'], '', 'Changed', 'PreBilled'],
  ];
  for (const [states, categories, code, payment] of table) {
    const one = order({ units: units(...states) });
    assert.equal(categoriesOf(one, false).join(), categories);
    assert.equal(codeOf(one), code);
    assert.equal(paymentStatusOf(one), payment);
  }
  const waiting = order({ units: units('ReturnApply', 'Booked') });
  // The second ticket is still "Booked", but the open request for the first one locks the whole
  // flight order.
  assert.equal(canUnitBeGivenBack(waiting, waiting.units[1]), false);
  // Once the trip is over, "ToTravel" is dropped, and no other tab applies.
  assert.deepEqual(categoriesOf(order(), true), []);
});

test('a paid order is ticketed once all its authorisations have passed', () => {
  const sheet = { id: '1', auditorId: 'emp', status: 'WaitAuthorize' as const };
  assert.equal(paidStep(order(), 0).stage, 'Issuing');
  assert.equal(paidStep(order({ sheets: [sheet] }), 0).stage, 'InApproval');
  const decided = (...statuses: ('WaitAuthorize' | 'Passed' | 'Rejected')[]) =>
    decidedStep(order({ stage: 'InApproval', sheets: statuses.map(status => ({ ...sheet, status })) }), 0)
      .stage;
  assert.equal(decided('Passed', 'WaitAuthorize'), 'InApproval');
  assert.equal(decided('Passed', 'Passed'), 'Issuing');
  // A rejection is checked before open authorisations, so it cancels the order although the first
  // one is undecided.
  assert.equal(decided('WaitAuthorize', 'Rejected'), 'Cancelled');
});

test("a failed booking can't be paid, and a free order needs no payment", () => {
  // `willFail` is checked before the order can reach "UnPaid".
  assert.equal(dueStep(order({ stage: 'Booking', willFail: '座位已售完' }), 0).stage, 'Failed');
  // With an amount of 0, `firstStep` goes straight to `paidStep`, and without authorisations that
  // means "Issuing".
  assert.equal(firstStep(order({ stage: 'UnPaid' }), 0, 0).stage, 'Issuing');
  assert.equal(firstStep(order({ stage: 'UnPaid' }), 10, 0).stage, 'UnPaid');
});
