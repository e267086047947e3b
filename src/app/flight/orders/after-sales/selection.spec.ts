import { OrderOperation } from '@app/core/constants';
import type { FlightOrderPassenger } from '../../shared/order-records';
import { getTicketIds } from './operation-params';
import { areTicketsEligible, eligibleRouteIndexes, toggleRoute } from './selection';

/** A passenger with one text for each route: "r" if the ticket can be refunded, "c" if it can be changed. */
const passenger = (name: string, ...tickets: string[]) =>
  ({
    passengerName: name,
    flightOrderTicketBos: tickets.map((allowed, index) => ({
      feeInfo: { ticketId: name + index },
      ticketOperation: { canBeReturned: allowed.includes('r'), canBeChanged: allowed.includes('c') },
    })),
  }) as FlightOrderPassenger;

const passengers = [passenger('a', 'rc', 'r'), passenger('b', 'c', 'r')];
const order = { routes: [{ segments: [] }, { segments: [] }], passengers };

it.each([
  ['returnOrder', [0, 1]],
  ['changeOrder', [0]],
] as const)('%s offers the routes on which a passenger has an eligible ticket', (operation, routes) => {
  expect(eligibleRouteIndexes(order, operation)).toEqual(routes);
});

it.each([
  [[0], 'returnOrder', 'a0'],
  // Only tickets that can be refunded may be taken: both of passenger "a", but only the second one of
  // passenger "b".
  [[0, 1], 'returnOrder', 'a0,a1,b1'],
  [[0], 'changeOrder', 'a0,b0'],
] as const)(
  'on routes %j, %s takes the eligible tickets, passenger by passenger',
  (routes, operation, ids) => {
    expect(getTicketIds(passengers, routes, operation)).toBe(ids);
  },
);

it.each([
  ['while all can be refunded', 'a0,b1', undefined, true],
  ['if one of them cannot be refunded any more', 'a0,b0', undefined, false],
  ['while customer service is working on the order', 'a0,b1', 'WaitReview', false],
])('a refund %s (tickets %s, status %s) can be sent: %s', (_case, ticketIds, modifyStatus, expected) => {
  expect(areTicketsEligible({ passengers, modifyStatus }, ticketIds, OrderOperation.returnOrder)).toBe(
    expected,
  );
});

it.each([
  [[0], 1, true, [0, 1]],
  [[1], 0, true, [0, 1]],
  [[0], 1, false, [1]],
  [[0], 0, false, []],
])(
  'the selection %j, after a tap on %i with canMultiSelect %s, is %j',
  (chosen, index, canMultiSelect, expected) => {
    expect(toggleRoute(chosen, index, canMultiSelect)).toEqual(expected);
  },
);
