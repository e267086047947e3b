import type { AuthorizeSheet } from '../src/app/approval/records.ts';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { clockAt } from './clock.ts';
import { chineseNameOf } from './documents.ts';
import type { FlightOrder } from './flight/orders.ts';
import { sheetContentOf } from './flight/product.ts';
import { allOrders } from './orders/orders.ts';
import type { Order } from './orders/orders.ts';
import { employees } from './session.ts';
import type { World } from './world.ts';

const nightLimit = 450;

function hotelContent({ amount, placedAt, summary: { hotel } }: Order): Partial<AuthorizeSheet> {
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

function trainContent({ summary: { train } }: Order): Partial<AuthorizeSheet> {
  const leg = train?.routes[0];
  return {
    travelDate: leg?.departureDate.slice(0, 10),
    orderDesc: `${leg?.departureCityName} - ${leg?.arrivalCityName} 火车票超标`,
    trainBo: { overrunWarningMsg: '可预订二等座，所选座席为一等座', overrunReasonText: '无其它座席' },
  };
}

function contentOf(order: Order): Partial<AuthorizeSheet> {
  if (order.bizType === 'Flight') return sheetContentOf(order as FlightOrder);
  return order.bizType === 'Train' ? trainContent(order) : hotelContent(order);
}

interface SeededSheet {
  applicant: LoginUser;
  auditorId: string;
  sheet: AuthorizeSheet;
}

/** The sheets that the seeded orders name. */
export function seedAuthorizations(world: World): SeededSheet[] {
  return allOrders(world).flatMap(order =>
    order.sheets.map(({ id, auditorId, status }) => {
      const applicant = employees(world).get(order.employeeId)!;
      const sheet = {
        id,
        status,
        orderId: order.id,
        bizType: order.bizType as AuthorizeSheet['bizType'],
        bigOrderNo: order.bigOrderNo,
        createTime: clockAt(order.placedAt),
        travellerName: chineseNameOf(applicant),
        canAudit: status === 'WaitAuthorize',
        ...contentOf(order),
      };
      return { applicant, auditorId, sheet };
    }),
  );
}
