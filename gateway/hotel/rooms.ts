/*
 * Generates the rooms and rate plans that a hotel offers for given nights, and counts the rooms
 * that orders occupy. The hotel's trait and number select room types, suppliers and plans from
 * fixed tables, and roomsOf multiplies their factors into nightly prices. The plan code made in
 * roomsOf links these plans to the shared state: both the held rooms and the raised prices are
 * looked up by it. Callers of holdRooms must therefore pass that same code. Availability is
 * computed anew on each call of roomsOf, so a hold shows in the next result.
 */
import type { HotelDayPrice, HotelRatePlan, HotelRoom } from '../../src/app/hotel/records.ts';
import { clockAt, timeOf } from '../clock.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';
import type { CityHotel } from './catalogue.ts';
import { pictureUrl } from './pictures.ts';

export interface Stay {
  checkInDate: string;
  checkOutDate: string;
}

/**
 * Goes through a timestamp so that month and year ends roll over correctly, then keeps the ten
 * characters of the date.
 */
const dayAfter = (date: string): string => clockAt(timeOf(`${date} 00:00:00`) + 86_400_000).slice(0, 10);

export function nightsOfStay({ checkInDate, checkOutDate }: Stay): string[] {
  const nights: string[] = [];
  // The dates are compared as strings, which needs the zero-padded year-month-day form. The
  // check-out day is no night: a stay from the 1st to the 3rd gives the 1st and the 2nd. Equal or
  // reversed dates give an empty list.
  for (let date = checkInDate; date < checkOutDate; date = dayAfter(date)) nights.push(date);
  return nights;
}

/** How many rooms the orders occupy, by hotel, rate plan and night. */
const heldRooms = part(() => new Map<string, number>());
const nightKey = (hotelId: string, planCode: string, night: string) => `${hotelId} ${planCode} ${night}`;

/** Makes rooms unavailable for these nights. A negative number releases them. */
export function holdRooms(
  serverState: ServerState,
  hotelId: string,
  planCode: string,
  nights: readonly string[],
  rooms: number,
): void {
  const held = heldRooms(serverState);
  for (const night of nights) {
    const key = nightKey(hotelId, planCode, night);
    // The floor of zero means that releasing more than is held, such as 2 when 1 is held, cannot
    // raise the availability above what the plan offers.
    held.set(key, Math.max(0, (held.get(key) ?? 0) + rooms));
  }
}

/**
 * Rate plans whose price has risen since the search. To simulate this, the first price check of a plan named
 * "特惠" raises its price.
 */
export const raisedPlans = part(() => new Set<string>());

interface RoomType {
  name: string;
  bed: string;
  area: number;
  factor: number;
  floor?: string;
}
const roomTypes: readonly RoomType[] = [
  { name: '标准大床房', bed: '1张1.8米大床', area: 24, factor: 1, floor: '3-8层' },
  { name: '高级双床房', bed: '2张1.2米单人床', area: 28, factor: 1.12, floor: '5-12层' },
  { name: '商务大床房（含双早，可加床）', bed: '1张1.8米大床', area: 32, factor: 1.3 },
  { name: '行政套房', bed: '1张2米特大床', area: 56, factor: 1.9, floor: '18层以上' },
];
const moreTypes = [
  '家庭亲子房',
  '湖景大床房',
  '静谧双床房',
  '影音主题房',
  '无障碍客房',
  '榻榻米房',
  '复式套房',
  '露台大床房',
];

function typesOf({ trait }: CityHotel): readonly RoomType[] {
  if (trait !== 'manyRooms') return roomTypes;
  // The remainder picks one of the first three basic types for bed, area and floor, so the suite
  // is not reused. The factors run from 1.4 for the first extra type to 2.1 for the eighth.
  const others = moreTypes.map((name, index) => ({
    ...roomTypes[index % 3],
    name,
    factor: 1.4 + index / 10,
  }));
  return [...roomTypes, ...others];
}

function suppliersOf({ trait, number }: CityHotel): readonly string[] {
  // These traits force a single supplier. In the other cases a hotel number divisible by three, or
  // the trait for many suppliers, adds Wjs. QianTao stays first in each list, which roomsOf relies
  // on when it places the agreed price.
  const one = ['oneSupplier', 'oneSupplierAgreed', 'manyRooms', 'manyPlans', 'fewRooms', 'failsAtPriceCheck'];
  if (trait && one.includes(trait)) return ['QianTao'];
  return trait === 'manySuppliers' || number % 3 === 0
    ? ['QianTao', 'Wjs', 'MeiTuan']
    : ['QianTao', 'MeiTuan'];
}

/**
 * A hotel with a trait has an agreed price just for the two traits named here; without a trait, it
 * depends on the number being divisible by four.
 */
const hasAgreedPrice = ({ trait, number }: CityHotel): boolean =>
  trait === 'manySuppliers' || trait === 'oneSupplierAgreed' || (!trait && number % 4 === 0);

interface PlanKind {
  name: string;
  factor: number;
  breakfast?: string;
  rule?: string;
  /**
   * Fields that replace the defaults of the finished plan. A room count given here is the number
   * offered before held rooms are deducted.
   */
  more?: Partial<HotelRatePlan>;
}
const plain: PlanKind = { name: '不含早', factor: 1 };
const withBreakfast: PlanKind = {
  name: '含双早',
  factor: 1.1,
  breakfast: '双份早餐',
  rule: '入住前一天18:00前免费取消',
};

function plansOf({ trait }: CityHotel, typeIndex: number): PlanKind[] {
  // The long list applies to the first room type alone; the other types of such a hotel fall
  // through to the general rule at the end.
  if (trait === 'manyPlans' && !typeIndex) {
    return [
      plain,
      withBreakfast,
      { name: '含单早', factor: 1.05, breakfast: '单份早餐' },
      { name: '连住优惠', factor: 0.97, more: { roomCount: 0 } },
      { name: '免费取消', factor: 1.15, rule: '入住当天18:00前免费取消' },
      { name: '含早及欢迎水果', factor: 1.2, breakfast: '双份早餐', more: { wasImmediateConfirm: false } },
    ];
  }
  if (trait === 'failsAtPriceCheck') {
    return [{ name: '特惠 不含早', factor: 0.9 }, { name: '尾房 不含早', factor: 0.8 }, withBreakfast];
  }
  if (trait === 'fewRooms') {
    return [
      { ...plain, more: { roomCount: 3 } },
      { ...withBreakfast, name: '团队含双早', more: { roomCountMin: 2 } },
      { name: '会员专享', factor: 0.95, more: { promotionType: 'MtPlatformMember' } },
    ];
  }
  // The third type, and every third one after it, is sold with breakfast only.
  return typeIndex % 3 === 2 ? [withBreakfast] : [plain, withBreakfast];
}

const supplierFactor: Record<string, number> = { QianTao: 1, Wjs: 1.03, MeiTuan: 0.98 };

/** The rooms of a hotel for some nights, at the prices for the user's organisation. Weekends cost more. */
export function roomsOf(
  serverState: ServerState,
  hotel: CityHotel,
  nights: readonly string[],
  origin: string,
  seesAgreed: boolean,
): HotelRoom[] {
  const cheapest = suppliersOf(hotel).toSorted((a, b) => supplierFactor[a] - supplierFactor[b])[0];

  const planOf = (
    type: RoomType,
    supplier: string,
    kind: PlanKind,
    code: string,
    agreed = false,
  ): HotelRatePlan => {
    // The surcharge is added to each night after the weekend factor and the rounding, so it is 30
    // on weekdays and weekends alike.
    const raised = raisedPlans(serverState).has(`${hotel.id} ${code}`) ? 30 : 0;
    // With a base price of 400, a type factor of 1.12, breakfast at 1.1 and MeiTuan at 0.98, this
    // is 482.944. A weekday night then costs 483 and a weekend night 580.
    const price =
      hotel.basePrice * type.factor * kind.factor * supplierFactor[supplier] * (agreed ? 0.88 : 1);
    const dayPrices = nights.map((date): HotelDayPrice => {
      // Days 5 and 6 are the nights of Friday and Saturday. Parsing and reading in UTC keeps the
      // weekday independent of the server's time zone.
      const isWeekend = [5, 6].includes(new Date(`${date}T00:00Z`).getUTCDay());
      return { date, salesAmount: Math.round(price * (isWeekend ? 1.2 : 1)) + raised };
    });
    const isSoldOut =
      hotel.trait === 'soldOut' || (hotel.trait === 'cheapestSoldOut' && supplier === cheapest && !agreed);
    // The ?? operator preserves a configured count of 0, which makes a plan sold out; with || it
    // would get a generated count instead.
    const offered = isSoldOut ? 0 : (kind.more?.roomCount ?? 6 + (pseudoRandom(hotel.id, code) % 12));
    // The fullest night limits the whole stay: with 9 rooms offered and 2 and 5 held on two
    // nights, 4 remain. The leading 0 covers an empty list of nights, for which Math.max would
    // return -Infinity.
    const held = Math.max(
      0,
      ...nights.map(date => heldRooms(serverState).get(nightKey(hotel.id, code, date)) ?? 0),
    );
    // The order of the fields matters. The plan's own values come after the defaults to override
    // them, and roomCount comes last so that a configured count cannot undo the deduction of held
    // rooms.
    return {
      ratePlanCode: code,
      ratePlanName: `${agreed ? '协议价 ' : ''}${kind.name}`,
      supplier,
      protocolCode: agreed ? `XY${hotel.city.code}${hotel.number}` : null,
      salesAmount: dayPrices.reduce((sum, { salesAmount }) => sum + salesAmount, 0),
      dayPrices,
      bedType: type.bed,
      breakfast: kind.breakfast ?? '无早餐',
      hasBreakfast: !!kind.breakfast,
      windowType: pseudoRandom(hotel.id, type.name) % 5 ? '有窗' : '部分有窗',
      returnRule: kind.rule ?? '订单确认后不可取消',
      wasImmediateConfirm: true,
      roomCountMin: 1,
      roomCountMax: 5,
      ...kind.more,
      roomCount: Math.max(0, offered - held),
    };
  };

  return typesOf(hotel).flatMap((type, typeIndex) =>
    suppliersOf(hotel).map((supplier, supplierIndex): HotelRoom => {
      const kinds = plansOf(hotel, typeIndex);
      // "MeiTuan-2-1" is the first plan of the second room type. The numbers are positions in the
      // tables, so reordering a table makes existing holds count against different plans.
      const code = (index: number | string) => `${supplier}-${typeIndex + 1}-${index}`;
      // The agreed plan appears once per room type, at the first supplier, and just for the first
      // two types. Its "XY" code gives it holds separate from those of the numbered plans.
      const isAgreed = seesAgreed && hasAgreedPrice(hotel) && !supplierIndex && typeIndex < 2;
      return {
        roomCode: `${supplier}-${typeIndex + 1}`,
        roomName: type.name,
        supplier,
        area: type.area,
        floor: type.floor,
        pictures:
          hotel.trait === 'noPictures'
            ? []
            : [0, 1, 2].map(index => ({
                url: pictureUrl(origin, 'Room', `${hotel.id}-${typeIndex}-${index}`),
              })),
        directConnect: hotel.trait === 'fewRooms' && typeIndex === 1,
        ratePlans: [
          ...kinds.map((kind, index) => planOf(type, supplier, kind, code(index + 1))),
          ...(isAgreed ? [planOf(type, supplier, withBreakfast, code('XY'), true)] : []),
        ],
      };
    }),
  );
}

/** The price that the hotel list shows: one night in the cheapest available room. */
export function cheapestNight(rooms: readonly HotelRoom[]): number {
  const plans = rooms.flatMap(room => room.ratePlans ?? []);
  const free = plans.filter(plan => plan.roomCount);
  // A plan's amount covers the whole stay, so it is averaged: 483 + 580 + 580 over three nights
  // gives 548. If no plan has rooms left, the sold-out ones supply the price. Without any plans
  // the result is Infinity.
  return Math.min(
    ...(free.length ? free : plans).map(plan => Math.round(plan.salesAmount / plan.dayPrices.length)),
  );
}
