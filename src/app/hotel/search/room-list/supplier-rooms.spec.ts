/*
 * Checks which tabs `supplierGroupsOf` gives and which group it selects first. Each case has a
 * name, the rooms, the expected tab types in order and the expected first type. Without tabs,
 * `first` still decides which rooms are shown, so both results are compared together.
 */
import type { HotelRatePlan, HotelRoom } from '../../records';
import { supplierGroupsOf } from './supplier-rooms';

/**
 * Each plan is an amount with optional overrides, which are spread last to replace the defaults.
 * So `[300], [200, agreed]` makes two plans of one supplier, the second with a protocol code.
 */
const room = (supplier: string, ...plans: [amount: number, more?: Partial<HotelRatePlan>][]): HotelRoom => ({
  roomCode: supplier,
  roomName: '大床房',
  supplier,
  ratePlans: plans.map(([salesAmount, more]) => ({
    ratePlanCode: `${supplier}-${salesAmount}`,
    ratePlanName: '',
    supplier,
    salesAmount,
    dayPrices: [],
    roomCount: 1,
    ...more,
  })),
});
const agreed = { protocolCode: 'XY' };
/**
 * Replaces the default of one free room. A supplier with only such plans doesn't count towards the
 * tabs.
 */
const soldOut = { roomCount: 0 };

it.each<[string, HotelRoom[], string[], string]>([
  [
    'a tab for each of two suppliers',
    [room('MeiTuan', [300]), room('Wjs', [200])],
    ['Recommend', 'Wjs', 'MeiTuan'],
    'Recommend',
  ],
  [
    'a tab for agreed prices',
    [room('Wjs', [300], [200, agreed])],
    ['Recommend', 'Protocol', 'Wjs'],
    'Recommend',
  ],
  [
    'a common tab for all suppliers that the app does not know',
    [room('New', [100]), room('Wjs', [200, agreed]), room('Newer', [300])],
    ['Recommend', 'Protocol', 'Other'],
    'Recommend',
  ],
  ['no tabs if there is one supplier', [room('Wjs', [300], [400])], [], 'Wjs'],
  [
    'no tabs if the second supplier is sold out',
    [room('MeiTuan', [100, soldOut]), room('Wjs', [300])],
    [],
    'Wjs',
  ],
  [
    'no tabs if all rooms are sold out',
    [room('MeiTuan', [300, soldOut]), room('Wjs', [200, soldOut])],
    [],
    'Wjs',
  ],
  ['no tabs if there are no rooms', [], [], 'Recommend'],
])('the room list of a hotel has %s', (_name, rooms, tabs, first) => {
  const choice = supplierGroupsOf(rooms);
  // Compares the types of the tabs but not their names. The order matters: "Wjs" is expected
  // before "MeiTuan" even where the rooms come the other way round.
  expect([choice.tabs.map(({ type }) => type), choice.first]).toEqual([tabs, first]);
});
