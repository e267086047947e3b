import type {
  IntHotelOrder,
  IntHotelOrderGuest,
  IntHotelOrderHotel,
  IntHotelReturnFee,
} from '../../src/app/int-hotel/order-records.ts';
import type { IntHotelRatePlan, IntHotelRoom } from '../../src/app/int-hotel/records.ts';
import type { Order } from '../orders/orders.ts';
import { employeeOf } from '../session.ts';
import { serviceFeeOfCorp } from '../hotel/booking.ts';
import type { Call } from '../area.ts';
import type { IntHotel } from './catalogue.ts';

/** The hotel data of an order. */
export interface IntHotelProduct extends Pick<
  IntHotelOrder,
  | 'adultCount'
  | 'childAgeDetails'
  | 'childCount'
  | 'contactInfo'
  | 'invoice'
  | 'nationality'
  | 'orderSource'
  | 'specialNotes'
> {
  cityCode: string;
  hotel: IntHotelOrderHotel;
  /** The price of one room, for each night. */
  prices: { stayDate: string; price: number }[];
  /**
   * The rooms with their guests. The order's `units` contain the nights of all rooms: "2-1" is the first
   * night of the second room.
   */
  rooms: StoredRoom[];
  /** The service fee for all rooms and nights of the order. */
  serviceFee: number;
  /** The time at which the invoice that the user has requested will be issued. */
  invoiceDue?: number;
}

/** A room of an order, with unmasked document and phone numbers of its guests. */
export interface StoredRoom {
  subOrderId: string;
  guests: IntHotelOrderGuest[];
  returnFees: IntHotelReturnFee[];
}

export type IntHotelOrderRecord = Order<IntHotelProduct>;

export const intServiceFeeOf = (corpId: string): number =>
  corpId === 'corp-members' || corpId === 'corp-civil-servants' ? 0 : Number(serviceFeeOfCorp(corpId));
export const intServiceFee = (call: Call<object>): number => intServiceFeeOf(employeeOf(call).corpId);

export const keptHotelOf = (
  hotel: IntHotel,
  room: IntHotelRoom,
  plan: IntHotelRatePlan,
): IntHotelOrderHotel => ({
  hotelCode: hotel.id,
  name: hotel.name,
  nameCn: hotel.nameCn,
  address: hotel.address,
  addressCn: hotel.city.cityLongNameCn,
  contactTel: hotel.telephone,
  longitude: hotel.longitude,
  latitude: hotel.latitude,
  roomInfo: {
    roomName: room.roomName,
    roomNameCn: room.roomNameCn,
    bedType: plan.bedType,
    mealType: plan.mealType,
    mealAmountKnown: plan.mealAmountKnown,
    mealAmount: plan.mealAmount,
    canReturn: plan.canReturn,
    freeReturnInLimit: plan.freeReturnInLimit,
    freeReturnTimeLimit: plan.freeReturnTimeLimit,
    cancellationPolicies: plan.cancellationPolicies,
  },
});
