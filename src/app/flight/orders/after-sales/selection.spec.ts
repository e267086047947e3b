import type { FlightOrderPassenger } from '../../shared/order-records';
import { getTicketIds } from './operation-params';
import { isPassengerOpen, openRoutes, toggleRoute } from './selection';

/** One letter for each route: what its ticket allows, "r" to be returned, "c" to be changed. */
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
] as const)('%s starts with the routes that somebody may still leave', (operation, routes) => {
  expect(openRoutes(order, operation)).toEqual(routes);
});

it.each([
  [[0], 'returnOrder', [true, false]],
  [[1], 'returnOrder', [true, true]],
  // The ticket that can't be given back would go along with the other one.
  [[0, 1], 'returnOrder', [true, false]],
  [[0], 'changeOrder', [true, true]],
] as const)('on routes %j, %s is open to %j', (routes, operation, open) => {
  expect(passengers.map(one => isPassengerOpen(one, routes, operation))).toEqual(open);
});

it.each([
  [[0], 1, true, [0, 1]],
  [[1], 0, true, [0, 1]],
  [[0], 1, false, [1]],
  [[0], 0, false, []],
])('%j with a tap on %i', (chosen, index, canMultiSelect, expected) => {
  expect(toggleRoute(chosen, index, canMultiSelect)).toEqual(expected);
});

it('names the tickets passenger by passenger', () => {
  expect(getTicketIds(passengers, [0, 1])).toBe('a0,a1,b0,b1');
  expect(getTicketIds(passengers, [1])).toBe('a1,b1');
  expect(getTicketIds([], [0])).toBe('');
});
