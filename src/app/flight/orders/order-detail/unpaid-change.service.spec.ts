/*
 * Tests the guess of mayReplace on a round trip where each passenger changes a different
 * direction. The cases vary the cities and the travellers of the unpaid order.
 */
import type { OrderListItem } from '@app/mine/orders/records';
import type { FlightOrderDetail } from '../../shared/order-records';
import { mayReplace } from './unpaid-change.service';

const way = (departureCityName: string, arrivalCityName: string) => ({ departureCityName, arrivalCityName });
/**
 * The position of a status is the index of its route: the first belongs to the outbound flight.
 */
const passenger = (passengerName: string, ...tickets: string[]) => ({
  passengerName,
  flightOrderTicketBos: tickets.map(status => ({ status })),
});
/** A round trip: 周予安 changes the outbound flight, 许念 the return flight. */
const order = {
  routes: [{ segments: [way('上海', '广州')] }, { segments: [way('广州', '上海')] }],
  passengers: [
    passenger('周予安', 'ChangeApply', 'TicketSuccess'),
    passenger('许念', 'TicketSuccess', 'ChangeApply'),
  ],
} as FlightOrderDetail;
const listed = (from: string, to: string, ...names: string[]) =>
  ({
    flight: { routes: [way(from, to)], travellers: names.map(travellerName => ({ travellerName })) },
  }) as OrderListItem;

// The third case has the right cities, but that traveller's outbound ticket isn't being changed.
// The sixth has no travellers, which every() alone would accept.
it.each([
  [listed('上海', '广州', '周予安'), true],
  [listed('广州', '上海', '许念'), true],
  [listed('上海', '广州', '许念'), false],
  [listed('上海', '广州', '周予安', '许念'), false],
  [listed('上海', '成都', '周予安'), false],
  [listed('上海', '广州'), false],
  [{}, false],
])('the order %j may replace a changed ticket: %s', (found, expected) => {
  expect(mayReplace(found, order)).toBe(expected);
});
