import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type {
  HotelGuestFeeInfo,
  HotelOrder,
  HotelOrderGuest,
  HotelOrderHotel,
} from '../../src/app/hotel/order-records.ts';
import type { HotelDayPrice } from '../../src/app/hotel/records.ts';
import type { Order } from '../orders/orders.ts';
import type { OrderUnit } from '../orders/stages.ts';
import type { ServerState } from '../server-state.ts';
import { holdRooms } from './rooms.ts';
import { staySheetOf } from './stays.ts';

/** The hotel data of an order. */
export interface HotelProduct extends Pick<
  HotelOrder,
  | 'contactInfo'
  | 'invoice'
  | 'latestArrivalTime'
  | 'specialNotes'
  | 'customizeFieldName'
  | 'customizeData'
  | 'orderSource'
> {
  hotel: HotelOrderHotel;
  /** The price of one room, for each night. */
  dayPrices: HotelDayPrice[];
  /**
   * The rooms with their guests. The order's `units` contain the nights of all rooms: "2-1" is the first
   * night of the second room.
   */
  rooms: StoredRoom[];
  /** The time at which the invoice that the user has requested will be issued. */
  invoiceDue?: number;
  /** The rate plan whose rooms the order occupies. A cancellation makes them available again. */
  stock: { hotelId: string; planCode: string };
}

/**
 * A room and its guest as the gateway stores them, with the guest's complete document and phone numbers.
 * Responses contain masked numbers, and also the current state of the room and what the user may do with it.
 */
export interface StoredRoom extends HotelOrderGuest {
  feeInfo: HotelGuestFeeInfo;
}

export type HotelOrderRecord = Order<HotelProduct>;

export function putBackOnSale(
  serverState: ServerState,
  { product }: HotelOrderRecord,
  units: readonly OrderUnit[],
): void {
  const { hotelId, planCode } = product.stock;
  for (const { night } of units) if (night) holdRooms(serverState, hotelId, planCode, [night], -1);
}

export function hotelSheetOf(order: HotelOrderRecord): Partial<AuthorizeSheet> {
  const sheet = staySheetOf(order);
  if (!sheet.hotelBo) return sheet;
  const violations = order.product.rooms.flatMap(({ overrun }) => overrun ?? []);
  if (!violations.length) return sheet;
  const [{ overPriceReasonText, cityLevelName, dayMaxPrice, employeeRankName }] = violations;
  return {
    ...sheet,
    hotelBo: {
      ...sheet.hotelBo,
      bedTypeName: order.product.hotel.roomInfo.bedType,
      overPriceReasonText,
      cityLevelName,
      dayMaxPrice: Number(dayMaxPrice),
      employeeRankName,
      totalOverPrice: violations.reduce((sum, { totalOverPrice }) => sum + Number(totalOverPrice), 0),
    },
  };
}
