import type { OrderSource, PayMode, TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderInvoice } from '@app/invoice/records';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import type { Amount, IntHotelCancellationTerms, IntHotelMeal } from './records';

/** A guest of a booking: a colleague on business trips, else a frequent traveller. */
export type IntHotelGuest = TravelEmployee | FrequentTraveller;

export interface IntHotelPlaceOrderTraveller {
  referenceId?: string;
  passengerType: 'Adult';
  travellerType: 'Employee';
  name: string;
  email?: string;
  surnameEn?: string;
  givenNameEn?: string;
  nationality?: string;
  belongedDeptId?: string;
  projectId?: string;
  approvalId?: string;
  approvalNo?: string;
}

export interface IntHotelPlaceOrderRequest {
  needInvoice: boolean;
  invoice?: OrderInvoice;
  checkInDate: string;
  checkOutDate: string;
  contact: { name: string; mobile: string; email: string };
  /** The booked offer. `roomId` identifies the room type. */
  identifier: { hotelId: string; ratePlanId: string; roomId: string };
  roomCount: number;
  /** The guests of each room. `roomId` is the number of the room, from 1. */
  rooms: { roomId: number; travelers: IntHotelPlaceOrderTraveller[] }[];
  specialNotes: string;
  travelType: TravelType;
  customizeData?: string;
  cityCode: string;
}

/**
 * An order for an international hotel. Its times are Beijing time. The dates of the stay are local dates of
 * the hotel.
 */
export interface IntHotelOrder {
  id: string;
  bigOrderNo: string;
  /** A code of the dictionary "HotelOrderStatus". */
  status: OrderStatus;
  paymentStatus?: string;
  payMode: PayMode;
  paymentAmount: number;
  travelType?: TravelType;
  orderSource?: OrderSource;
  createTime: string;
  bookingTime?: string;
  checkInDate: string;
  checkOutDate: string;
  days: number;
  roomsCount: number;
  adultCount?: number;
  childCount?: number;
  childAgeDetails?: number[];
  nationality?: string;
  specialNotes?: string;
  needInvoice?: boolean;
  invoice?: OrderInvoice;
  contactInfo?: { name: string; mobile?: string; mobileCiphertext?: string; email?: string };
  operation?: { canBeCanceled?: boolean; canBePaid?: boolean; canBeReturned?: boolean };
  fee?: {
    totalBookFee?: Amount;
    bookServiceFee?: Amount;
    purchaseAgentFee?: Amount;
    /** The amount that the refunds have returned. Ignore the sign: some orders have a negative amount. */
    totalReturnFee?: Amount;
  };
  hotel?: IntHotelOrderHotel;
  rooms: IntHotelOrderRoom[];
}

export interface IntHotelOrderHotel {
  /** The code of the hotel, needed to open its page. */
  hotelCode?: string;
  name?: string;
  nameCn?: string;
  address?: string;
  addressCn?: string;
  contactTel?: string;
  longitude?: number | string;
  latitude?: number | string;
  roomInfo?: IntHotelOrderRoomInfo;
}

export interface IntHotelOrderRoomInfo extends IntHotelCancellationTerms, IntHotelMeal {
  roomName?: string;
  roomNameCn?: string;
  bedType?: string;
  /** The estimated fee of the hotel for a refund of the whole order. */
  estimateReturnHandingFee?: Amount;
}

/** All rooms of an order have the same nights, listed in the same sequence. */
export interface IntHotelOrderRoom {
  /** Identifies the room in a refund request. */
  subOrderId: string;
  guests: IntHotelOrderGuest[];
  dayInfos: IntHotelOrderNight[];
  feeInfo?: { returnFees?: IntHotelReturnFee[] };
  hotelOrderOperation?: { canBeReturned?: boolean };
}

export interface IntHotelOrderNight {
  /** Identifies the night in a refund request. */
  id: string;
  begin: string;
  end: string;
  /**
   * The state of the night: "TicketSuccess" can be refunded, "ReturnApply" waits for its refund, "Returned"
   * has been refunded.
   */
  status: OrderStatus;
  /** The gateway may leave it out for a free night. */
  roomFee?: Amount;
}

export interface IntHotelReturnFee {
  createTime: string;
  returnDays?: { begin: string; roomFee?: Amount }[];
  returnedHandingFee?: Amount;
  returnedServiceFee?: Amount;
}

export interface IntHotelOrderGuest {
  name?: string;
  surnameEn?: string;
  givenNameEn?: string;
  belongedDeptName?: string;
  mobile?: string;
  mobileCiphertext?: string;
  projectName?: string;
  approvalStatus?: string;
  approvalNo?: string;
}

export interface IntHotelReturnRoom {
  dayIds: string[];
  subOrderId: string;
  wholeReturn: boolean;
}

export interface IntHotelRefundRequest {
  orderId: string;
  mode: 'WholeReturn' | 'PartReturn';
  /** The rooms with nights to refund. Also sent if the whole order is refunded. */
  returnRooms: IntHotelReturnRoom[];
}
