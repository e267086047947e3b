/*
 * Builds the demo orders for hotels abroad from a text table. The shared seed functions turn its
 * rows into orders with a stay, an amount and units; `productOf` then looks up the hotel and room
 * in the catalogue and works back from the amount to the price of a night. Nights that are in a
 * refund state get their refund fees last, since these are computed from the finished product.
 */
import { day, timeOf } from '../clock.ts';
import { seedStays } from '../hotel/stays.ts';
import { personNamed } from '../orders/people.ts';
import { seedEach } from '../orders/seeds.ts';
import type { Order } from '../orders/orders.ts';
import { employees } from '../session.ts';
import { staffOf } from '../staff.ts';
import { chineseNameOf } from '../documents.ts';
import type { ServerState } from '../server-state.ts';
import { intHotelsOf } from './catalogue.ts';
import { intCities } from './cities.ts';
import { intServiceFeeOf, keptHotelOf } from './product.ts';
import type { IntHotelOrderRecord, IntHotelProduct } from './product.ts';
import { recordReturn } from './returns.ts';
import { intRoomsOf, termsOf } from './rooms.ts';

/**
 * City, hotel and room are found by their exact Chinese names, so a row whose names differ from
 * the catalogue makes seeding fail.
 */
const table = `
emp-lin-haiyue
260100844 Issued 1 4188 | 林知远 | 16 4 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
260100851 Issued:Returned,ReturnApply,Booked 6 5520 | 林知远 周予安 许念 | 21 3 2 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
260100852 Issued 9 1880 | 林知远 | 1 2 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
260100853 Issued 12 980 | 林知远 | 33 1 1 新加坡 滨海湾晨曦酒店 高级双床房 Morninglight Hotel Marina Bay
emp-zhou-haiyue
260500244 UnPaid 12m 1860 | 周予安 | 18 2 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
emp-gu-audit
260600044 Issued 5 1820 | 顾清扬 | 24 2 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay`;

/** Data that only some demo orders have, by order id. */
const special: Record<string, Partial<IntHotelProduct>> = {
  260100851: { specialNotes: 'High floor, non-smoking, away from the lift please' },
  260100853: { orderSource: 'Manual' },
  260600044: {
    invoiceDue: 0,
    invoice: {
      title: '临江市审计局',
      titleType: 'NonEnterpriseEntity',
      type: 'NonEnterpriseEntity',
      registrationNo: '11320500014149733C',
      email: 'gu.qingyang@linjiang.example',
      memo: '',
    },
  },
};

/**
 * Takes the phone and department from `personNamed`, and the Latin names from the staff of the
 * corporation that the ordering employee belongs to. A guest who isn't found there has no Latin
 * names; if two colleagues share a name, the first one counts.
 */
function guestOf(serverState: ServerState, order: Order<undefined>, name: string) {
  const { mobile, belongedDeptName } = personNamed(serverState, order, name);
  const colleague = staffOf(serverState, employees(serverState).get(order.employeeId)!.corpId).find(
    one => chineseNameOf(one) === name,
  );
  return {
    name,
    surnameEn: colleague?.surnameEn ?? undefined,
    givenNameEn: colleague?.givenNameEn ?? undefined,
    mobile,
    belongedDeptName,
  };
}

function productOf(serverState: ServerState, order: Order<undefined>): IntHotelProduct {
  const stay = order.summary.hotel!;
  const city = intCities.find(({ cityNameCn }) => cityNameCn === stay.cityName)!;
  const hotel = intHotelsOf(city).find(({ nameCn }) => nameCn === stay.hotelNameCn)!;
  // The units contain the nights of all rooms, so the first room's are enough to list the dates.
  // The dash keeps "10-1" from counting as room 1.
  const nights = order.units.filter(({ id }) => id.startsWith('1-')).map(({ night }) => night!);
  const offered = intRoomsOf(serverState, hotel, { nights, persons: 1 }, '');
  const room = offered.find(({ roomNameCn }) => roomNameCn === stay.roomTypeNameCn)!;
  const names = stay.travellers!.map(({ travellerName }) => travellerName!);
  const fee = intServiceFeeOf(employees(serverState).get(order.employeeId)!.corpId);
  // The amount includes the service fee. For example, 5520 for 6 units is 920 each, and a fee of
  // 20 leaves a room price of 900.
  const price = order.amount / order.units.length - fee;
  const prices = nights.map(() => price);
  const { name, mobile, email } = personNamed(serverState, order, names[0]);
  // Guests are dealt out to the rooms in turn: with three names and two rooms, the first and third
  // share room 1 and the second gets room 2, and `adultCount` is 3 / 2 rounded up to 2. `termsOf`
  // comes after the plan so that its terms and prices win, and `special` comes last so that it can
  // replace defaults such as `orderSource`.
  return {
    cityCode: city.cityCode,
    adultCount: Math.ceil(names.length / stay.roomsCount!),
    childCount: 0,
    childAgeDetails: [],
    nationality: 'CN',
    contactInfo: { name, mobile, email },
    orderSource: 'Normal',
    hotel: keptHotelOf(hotel, room, { ...room.ratePlans![0], ...termsOf('free', nights, prices) }),
    prices: nights.map(stayDate => ({ stayDate, price })),
    rooms: Array.from({ length: stay.roomsCount! }, (_, index) => ({
      subOrderId: `${order.id}${index + 1}`,
      returnFees: [],
      guests: names
        .filter((_name, place) => place % stay.roomsCount! === index)
        .map(one => guestOf(serverState, order, one)),
    })),
    serviceFee: fee * order.units.length,
    ...special[order.id],
  };
}

export const seedIntHotelOrders = (serverState: ServerState): IntHotelOrderRecord[] =>
  seedEach(seedStays('IntHotel', table), order => {
    const product = productOf(serverState, order);
    // Demo orders with an invoice were paid by the user. Orders that the organisation has paid have none.
    const placed: IntHotelOrderRecord = {
      ...order,
      product,
      payMode: product.invoice ? 'Personally' : order.payMode,
    };
    // The two states are recorded separately, so a room with nights in both gets two fee entries,
    // with the finished refund a day earlier than the pending one. `recordReturn` writes into
    // `product`, and without a fee argument it takes the order's service fee divided by its units.
    for (const state of ['Returned', 'ReturnApply']) {
      const units = placed.units.filter(unit => unit.state === state);
      const time = state === 'Returned' ? `${day(-2)} 10:20:00` : `${day(-1)} 16:45:00`;
      if (units.length) recordReturn(placed, units, timeOf(time));
    }
    return placed;
  });
