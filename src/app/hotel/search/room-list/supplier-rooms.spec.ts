import type { HotelRatePlan, HotelRoom } from '../../records';
import { supplierGroupsOf } from './supplier-rooms';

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
const soldOut = { roomCount: 0 };

it.each<[string, HotelRoom[], string[], string]>([
  [
    'two suppliers',
    [room('MeiTuan', [300]), room('Wjs', [200])],
    ['Recommend', 'Wjs', 'MeiTuan'],
    'Recommend',
  ],
  ['agreed prices', [room('Wjs', [300], [200, agreed])], ['Recommend', 'Protocol', 'Wjs'], 'Recommend'],
  ['one supplier', [room('Wjs', [300], [400])], [], 'Wjs'],
  ['a cheaper supplier that is sold out', [room('MeiTuan', [100, soldOut]), room('Wjs', [300])], [], 'Wjs'],
  ['sold-out rooms only', [room('MeiTuan', [300, soldOut]), room('Wjs', [200, soldOut])], [], 'Wjs'],
  ['no rooms', [], [], 'Recommend'],
])('the supplier tabs with %s', (_name, rooms, tabs, first) => {
  const choice = supplierGroupsOf(rooms);
  expect([choice.tabs.map(({ type }) => type), choice.first]).toEqual([tabs, first]);
});
