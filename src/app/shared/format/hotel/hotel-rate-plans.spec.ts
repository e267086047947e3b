/*
 * Checks how rooms are split, sorted and recommended, with the result reduced to plan ids so that
 * the order of groups, rooms and plans can be compared at once.
 */
import { groupRatePlansBySupplier, RatePlanForGrouping } from './hotel-rate-plans';

type Plan = RatePlanForGrouping & { id: string };
const plan = (id: string, salesAmount: number, more: Partial<Plan> = {}): Plan => ({
  id,
  supplier: 'QianTao',
  salesAmount,
  roomCount: 1,
  ...more,
});

function group(rooms: { supplier: string; ratePlans: Plan[] }[]) {
  // Each room becomes one text, such as "C,A". A missing list stays undefined.
  const ids = (list?: { ratePlans: Plan[] }[]) =>
    list?.map(room => room.ratePlans.map(({ id }) => id).join());
  return [...groupRatePlansBySupplier(rooms)].map(([type, { available, unavailable }]) => [
    type,
    ids(available),
    ids(unavailable),
  ]);
}

it('lists agreed prices separately, the cheapest plan first, and recommends no plan that is sold out', () => {
  const room = {
    supplier: 'QianTao',
    ratePlans: [plan('A', 300), plan('B', 280, { protocolCode: 'P' }), plan('C', 260, { roomCount: 0 })],
  };
  // C is cheaper but sold out, so A's 300 decides the room's place, behind B with 280.
  expect(group([room])).toEqual([
    ['Protocol', ['B'], undefined],
    ['QianTao', ['C,A'], undefined],
    ['Recommend', ['B', 'A'], undefined],
  ]);
  // Sorting must not reorder the caller's plans.
  expect(room.ratePlans.map(({ id }) => id)).toEqual(['A', 'B', 'C']);
});

it('recommends two rooms of each supplier, with and without breakfast', () => {
  const rooms = [
    {
      supplier: 'QianTao',
      ratePlans: [plan('a', 500), plan('b', 400, { hasBreakfast: true }), plan('c', 450)],
    },
    { supplier: 'QianTao', ratePlans: [plan('d', 300)] },
    { supplier: 'QianTao', ratePlans: [plan('e', 600)] },
    { supplier: 'Wjs', ratePlans: [plan('f', 100, { supplier: 'Wjs', roomCount: 0 })] },
  ];
  // Wjs comes first because f costs 100, but being sold out it isn't recommended. The room with e
  // is third among the QianTao rooms and drops out.
  expect(group(rooms)).toEqual([
    ['Wjs', undefined, ['f']],
    ['QianTao', ['d', 'b,c,a', 'e'], undefined],
    ['Recommend', ['d', 'b,c'], undefined],
  ]);
  expect(group([])).toEqual([['Recommend', [], undefined]]);
});
