import type { FlightOrderDetail } from '../../shared/order-records';
import { purchasedProducts } from '@app/shared/format/flight/purchased-products';
import { allowedActionsOf, identityCheckOf } from './allowed-actions';

const order = (operation: object, ...tickets: object[]) =>
  ({
    flightOrderOperation: operation,
    passengers: tickets.map(ticket => ({ flightOrderTicketBos: [ticket] })),
  }) as unknown as FlightOrderDetail;

const open = { departureTimeOk: true, orderOk: true, airlineOk: true, timeOk: true, passengerOk: true };

it.each([
  ['paid in time', order({ canBePaid: true, canBeCanceled: true }), 9, null, 'canBeCanceled,canBePaid'],
  ['without a deadline', order({ canBePaid: true }), Infinity, null, 'canBePaid'],
  ['too late to pay', order({ canBePaid: true }), 0, null, ''],
  [
    'one ticket of many',
    order({}, {}, { ticketOperation: { canBeReturned: true } }, { ticketOperation: { canBeChanged: true } }),
    0,
    null,
    'canBeReturned,canBeChanged',
  ],
  ['check-in on the way back', order({}), 0, { returnTripNetCheckInStatus: open }, 'canNetCheckIn'],
  ['check-in not open yet', order({}), 0, { goingTripNetCheckInStatus: { ...open, timeOk: false } }, ''],
])('offers the possible actions: %s', (_, record, restPayTime, checkIn, expected) => {
  const flags = allowedActionsOf(record, restPayTime, checkIn);
  const set = Object.entries(flags).filter(([, isSet]) => isSet);
  expect(set.map(([name]) => name).join()).toBe(expected);
});

it('counts the insurance policies, not the passengers', () => {
  const insured = { insurance: [{ insuranceProductCode: 'A', unitPrice: 30, insuranceCount: 1 }] };
  expect(purchasedProducts(order({}, { insurance: [] }, insured, insured))).toEqual([
    { code: 'A', unitPrice: 30, count: 2 },
  ]);
});

it.each([
  ['Submitted', 'WaitVerify', 'waiting'],
  ['Submited', 'WaitVerify', undefined],
  ['Cancelled', 'WaitVerify', undefined],
  ['Cancelled', 'Failure', 'refused'],
  ['Submitted', 'Failure', 'refused'],
  ['Submitted', 'Success', undefined],
] as const)(
  'an order with the status %s and the identity check %s shows "%s"',
  (status, verifyStatus, told) => {
    expect(identityCheckOf({ status, verifyStatus, paymentStatus: 'UnPaid' })).toBe(told);
  },
);
