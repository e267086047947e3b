/*
 * Checks the rules that decide what an order page offers: the allowed actions, the count of
 * insurance policies and the notice about the identity check. The tests call plain functions with
 * small hand-made records, so they need no Angular test setup.
 */
import type { FlightOrderDetail } from '../../shared/order-records';
import { purchasedInsurances } from '@app/shared/format/flight/purchased-insurances';
import { allowedActionsOf, identityCheckOf } from './allowed-actions';

/**
 * Gives each ticket a passenger of its own, and fills in only the fields that the tested functions
 * read. Hence the cast through `unknown`.
 */
const order = (operation: object, ...tickets: object[]) =>
  ({
    flightOrderOperation: operation,
    passengers: tickets.map(ticket => ({ flightOrderTicketBos: [ticket] })),
  }) as unknown as FlightOrderDetail;

/**
 * All the conditions for check-in are met. A case turns one off to show that this alone prevents
 * check-in.
 */
const open = { departureTimeOk: true, orderOk: true, airlineOk: true, timeOk: true, passengerOk: true };

// Each row holds a title, the order, the remaining time to pay, the check-in status and the
// expected flags. Payment needs a time above 0, so 9 and `Infinity` allow it and 0 doesn't.
it.each([
  [
    'payment and cancellation before the payment deadline',
    order({ canBePaid: true, canBeCanceled: true }),
    9,
    null,
    'canBeCanceled,canBePaid',
  ],
  ['payment if it has no payment deadline', order({ canBePaid: true }), Infinity, null, 'canBePaid'],
  ['no payment after the payment deadline', order({ canBePaid: true }), 0, null, ''],
  [
    'refund and change if one ticket allows each of them',
    order({}, {}, { ticketOperation: { canBeReturned: true } }, { ticketOperation: { canBeChanged: true } }),
    0,
    null,
    'canBeReturned,canBeChanged',
  ],
  [
    'check-in if it is open for the return flight',
    order({}),
    0,
    { returnTripNetCheckInStatus: open },
    'canNetCheckIn',
  ],
  [
    'no check-in before it opens',
    order({}),
    0,
    { goingTripNetCheckInStatus: { ...open, timeOk: false } },
    '',
  ],
])('an order offers %s', (_, record, restPayTime, checkIn, expected) => {
  const flags = allowedActionsOf(record, restPayTime, checkIn);
  const set = Object.entries(flags).filter(([, isSet]) => isSet);
  // The names come in the order in which `allowedActionsOf` builds its result, not in that of the
  // test record. That is why `canBeCanceled` precedes `canBePaid` in the first row.
  expect(set.map(([name]) => name).join()).toBe(expected);
});

it('counts the insurance policies, not the passengers', () => {
  // Two of the three passengers have this policy, once each, so the equal policies add up to one
  // entry with a count of 2.
  const insured = { insurance: [{ insuranceProductCode: 'A', unitPrice: 30, insuranceCount: 1 }] };
  expect(purchasedInsurances(order({}, { insurance: [] }, insured, insured))).toEqual([
    { code: 'A', unitPrice: 30, count: 2 },
  ]);
});

// "Submitted" and "Submited" are two different statuses, and only the first can wait for the
// check. A failed check is tested before the status is looked at, so a cancelled order still shows
// "refused".
it.each([
  ['Submitted', 'WaitVerify', 'waiting'],
  ['Submited', 'WaitVerify', undefined],
  ['ChangeApply', 'WaitVerify', 'waiting'],
  ['ReturnApply', 'WaitVerify', 'waiting'],
  ['Cancelled', 'WaitVerify', undefined],
  ['Cancelled', 'Failure', 'refused'],
  ['Submitted', 'Failure', 'refused'],
  ['Submitted', 'Success', undefined],
] as const)(
  'an order with the status %s and the identity check %s shows "%s"',
  (status, verifyStatus, expected) => {
    // The payment status stays "UnPaid", because "refused" requires it.
    expect(identityCheckOf({ status, verifyStatus, paymentStatus: 'UnPaid' })).toBe(expected);
  },
);
