import type {
  IntHotelCancellationTerms,
  IntHotelRatePlan,
  IntHotelRoom,
} from '../../src/app/int-hotel/records.ts';
import { clockAt, timeOf } from '../clock.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { pictureUrl } from '../hotel/pictures.ts';
import { part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';
import type { IntHotel } from './catalogue.ts';

const roomTypes = [
  { nameCn: '豪华城景房', name: 'Deluxe City View Room', bed: 'Queen', most: 3, factor: 1 },
  { nameCn: '高级双床房', name: 'Superior Twin Room', bed: 'Twin', most: 3, factor: 1.08 },
  { nameCn: '经济单人房', name: 'Economy Single Room', bed: 'Single', most: 1, factor: 0.8 },
  { nameCn: '家庭套房', name: 'Family Suite with Two Bedrooms', bed: 'King', most: 8, factor: 2.1 },
  { nameCn: '三人房', name: 'Triple Room', bed: 'Triple', most: 4, factor: 1.4 },
  { nameCn: '行政楼层大床房', name: 'Executive Floor Room', bed: 'King', most: 2, factor: 1.5 },
  { nameCn: '无障碍客房', name: 'Accessible Room', bed: 'Double', most: 2, factor: 1.02 },
  {
    nameCn: '湾景露台套房（含欢迎水果及机场接送）',
    name: 'Bay View Terrace Suite',
    bed: 'King',
    most: 4,
    factor: 2.6,
  },
];
/**
 * The room types of a hotel with simulated failures. When the user books, "尾房" is sold out and "特惠" has
 * become more expensive. The last room type can be booked normally.
 */
const failingRoomTypes = [
  { ...roomTypes[0], nameCn: '豪华城景房（尾房）', factor: 0.7 },
  { ...roomTypes[1], nameCn: '高级双床房（特惠）', factor: 0.9 },
  roomTypes[0],
];

/**
 * The rooms whose price has already risen. The user's first attempt to book a "特惠" room fails because of a
 * higher price, and adds the room here. From then on, the room costs more and can be booked.
 */
export const raisedRooms = part(() => new Set<string>());

export interface IntPlanQuery {
  nights: readonly string[];
  /** Number of guests in one room, children included. */
  persons: number;
}

const cents = (amount: number): number => Math.round(amount * 100) / 100;
const before = (date: string, days: number, hour: string): string =>
  `${clockAt(timeOf(`${date} 00:00:00`) - days * 86_400_000).slice(0, 10)} ${hour}`;

/**
 * The cancellation terms of a rate plan. At first a cancellation is free. Later it costs half of the first
 * night's price, and from noon of the day before the stay the price of all nights.
 */
export function termsOf(
  kind: string,
  nights: readonly string[],
  prices: readonly number[],
): IntHotelCancellationTerms {
  if (kind === 'fixed') return { canReturn: false, freeReturnInLimit: false, cancellationPolicies: [] };
  const total = cents(prices.reduce((sum, price) => sum + price, 0));
  const freeReturnTimeLimit = before(nights[0], 2, '18:00:00');
  const cancellationPolicies = [
    { fromDate: freeReturnTimeLimit.slice(0, 16), amount: cents(prices[0] / 2).toFixed(2) },
    { fromDate: before(nights[0], 1, '12:00'), amount: total.toFixed(2) },
  ];
  const isFree = kind === 'free' && timeOf(freeReturnTimeLimit) > Date.now();
  return {
    canReturn: true,
    freeReturnInLimit: isFree,
    freeReturnTimeLimit: isFree ? freeReturnTimeLimit : undefined,
    cancellationPolicies,
  };
}

const planKinds = [
  { kind: 'free', meal: 'Breakfast', factor: 1.12, title: '含早 限时免费取消' },
  { kind: 'table', meal: 'None', factor: 1, title: '不含早 阶梯退订' },
  { kind: 'fixed', meal: 'None', factor: 0.88, title: '不含早 不可退订' },
];

function planOf(
  serverState: ServerState,
  hotel: IntHotel,
  type: (typeof roomTypes)[number],
  plan: (typeof planKinds)[number],
  { nights, persons }: IntPlanQuery,
): IntHotelRatePlan {
  const rise = raisedRooms(serverState).has(`${hotel.id} ${type.nameCn}`) ? 60 : 0;
  const prices = nights.map(night => {
    const weekend = [5, 6].includes(new Date(`${night}T00:00:00Z`).getUTCDay()) ? 1.15 : 1;
    const spread = (pseudoRandom(hotel.id, night) % 20) / 10;
    return cents(hotel.basePrice * type.factor * plan.factor * weekend + spread + rise);
  });
  const average = prices.reduce((sum, price) => sum + price, 0) / prices.length;
  return {
    ratePlanId: `${hotel.id} ${type.nameCn} ${plan.kind}`,
    ratePlanName: `${type.nameCn} ${plan.title}`,
    bedType: type.bed,
    mealType: plan.meal,
    mealAmountKnown: plan.meal === 'Breakfast',
    mealAmount: plan.meal === 'Breakfast' ? persons : 0,
    averagePrice: String(cents(average)),
    prices: nights.map((stayDate, index) => ({ stayDate, price: prices[index].toFixed(2) })),
    standardOccupancy: Math.min(2, type.most),
    maxOccupancy: type.most,
    ...termsOf(plan.kind, nights, prices),
  };
}

/** The rooms of the hotel that have space for `query.persons` guests. */
export function intRoomsOf(
  serverState: ServerState,
  hotel: IntHotel,
  query: IntPlanQuery,
  origin: string,
): IntHotelRoom[] {
  const { trait, id } = hotel;
  if (trait === 'noRooms') return [];
  const count = trait === 'manyRooms' ? 8 : 3 + (pseudoRandom(id, 'rooms') % 3);
  const types = trait === 'failsAtBooking' ? failingRoomTypes : roomTypes.slice(0, count);
  return types
    .filter(({ most }) => most >= query.persons)
    .map((type, index) => {
      const kinds = type.nameCn.includes('（') || index === 3 ? planKinds.slice(1, 2) : planKinds;
      const ratePlans = kinds.map(kind => planOf(serverState, hotel, type, kind, query));
      return {
        roomId: `${id}-R${index + 1}`,
        roomNameCn: type.nameCn,
        roomName: type.name,
        pictureUrl: pictureUrl(origin, 'Room', `${id}-${index}`),
        lowestPrice: String(Math.min(...ratePlans.map(({ averagePrice }) => Number(averagePrice)))),
        ratePlans,
      };
    });
}

/** The hotel's fee if a stay that costs `total` is cancelled at the time `now`. */
export function keptBack(terms: IntHotelCancellationTerms, total: number, now: number): number {
  if (!terms.canReturn) return total;
  const steps = terms.cancellationPolicies ?? [];
  const passed = steps.filter(({ fromDate }) => timeOf(`${fromDate}:00`.slice(0, 19)) <= now);
  return Number(passed.at(-1)?.amount ?? 0);
}
