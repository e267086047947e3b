import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import { clockAt, day, timeOf } from '../clock.ts';
import { seedOrders } from '../orders/seeds.ts';
import { codedBy } from '../orders/stages.ts';
import type { OrderSheet, OrderUnit } from '../orders/stages.ts';
import type { Order } from '../orders/orders.ts';

/**
 * Returns the status code of a hotel order, domestic or international. `mixed` is the code of an order of
 * which only some nights were refunded.
 */
export const hotelStatus = codedBy({
  Booking: 'Submitted',
  Occupying: 'Submitted',
  Verifying: 'Submitted',
  UnPaid: 'Submitted',
  InApproval: 'WaitConfirm',
  Issuing: 'WaitConfirm',
  Issued: 'TicketSuccess',
  mixed: 'PartialReturned',
  Failed: 'TicketFailed',
  Cancelled: 'Cancelled',
});

/**
 * Returns an entry for each night of each room: "1-2" is the second night of the first room. `rooms` has the
 * names of each room's guests.
 */
export const nightsOf = (rooms: readonly string[], checkInDate: string, nights: number): OrderUnit[] =>
  rooms.flatMap((name, room) =>
    Array.from({ length: nights }, (_, index) => ({
      id: `${room + 1}-${index + 1}`,
      name,
      state: 'Booked' as const,
      night: clockAt(timeOf(`${checkInDate} 00:00:00`) + index * 86_400_000).slice(0, 10),
    })),
  );

/**
 * Reads a table of demo hotel orders. "4188 | 林知远 | 16 4 1 新加坡 …" costs 4188 yuan and begins in 16 days, with
 * 4 nights in 1 room.
 */
export const seedStays = (
  bizType: Order['bizType'],
  table: string,
  sheets: Record<string, OrderSheet> = {},
): Order<undefined>[] =>
  seedOrders(bizType, table, sheets, ([amount, guests, text]) => {
    const [start, days, rooms, cityName, hotelNameCn, roomTypeNameCn, ...english] = text.split(' ');
    const names = guests.split(' ');
    const [checkInDate, checkOutDate] = [day(Number(start)), day(Number(start) + Number(days))];
    const stay = { cityName, hotelNameCn, hotelNameEn: english.join(' '), roomTypeNameCn };
    return {
      amount: Number(amount),
      units: nightsOf(names.slice(0, Number(rooms)), checkInDate, Number(days)),
      summary: {
        hotel: {
          ...stay,
          checkInDate,
          checkOutDate,
          days: Number(days),
          roomsCount: Number(rooms),
          travellers: names.map(travellerName => ({ travellerName })),
        },
      },
      product: undefined,
    };
  });

/** The price limit for a night in the travel policy of most organisations, in yuan. */
export const nightLimit = 450;

export function staySheetOf({ amount, placedAt, summary: { hotel } }: Order): Partial<AuthorizeSheet> {
  if (!hotel) return {};
  const { cityName, hotelNameCn, roomTypeNameCn, checkInDate, checkOutDate, days, roomsCount } = hotel;
  return {
    travelDate: checkInDate,
    orderDesc: `${cityName} 酒店超标`,
    hotelBo: {
      amount,
      hotelName: hotelNameCn,
      bookingTime: clockAt(placedAt),
      checkInDate,
      checkOutDate,
      roomTypeName: roomTypeNameCn,
      bedTypeName: '大床',
      days,
      roomsCount,
      guestName: hotel.travellers?.map(guest => guest.travellerName).join('、'),
      overPriceReasonText: '会议指定酒店',
      totalOverPrice: amount - nightLimit * days * roomsCount,
      cityLevelName: '省会及计划单列市',
      dayMaxPrice: nightLimit,
      employeeRankName: '普通员工',
    },
  };
}
