import type { AuthorizeStatus, OverrunControlType, PaymentStatus } from '@app/core/constants/api-enums';
import type { TravelType, TravellerKind } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderContactInfo } from '@app/flight/shared/order-records';
import type { OrderInvoice } from '@app/invoice/records';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';

/** Records of domestic hotel orders. The gateway may send more fields than those listed here. */

/** The gateway sends some amounts as text: `Number()` them before adding. */
export type Amount = number | string;

export type HotelTrusteeChargeType = 'NotSupported' | 'Percentage' | 'RoomNights';

/** The booking fee (托管费) for rooms at a price that the organisation has agreed with the hotel. */
export interface HotelTrusteeFeeInfo {
  chargeType: HotelTrusteeChargeType;
  /**
   * The fee on top of the room price. If `chargeType` is "RoomNights", in yuan for each room and night. If
   * "Percentage", in per cent of the room price. The gateway may leave out a fee of 0.
   */
  trusteeFee?: Amount;
}

/** The price limit per night for a guest's room, and by how much the room exceeds it. */
export interface HotelPolicyInvalidInfo {
  tips: string;
  dayPriceLimit?: number;
  dayPriceOverrun?: number;
  hotelOverrunOption?: OverrunControlType;
}

/** A colleague as a hotel guest, with the results of the booking form's checks. */
export interface HotelEmployeeGuest extends TravelEmployee {
  docType?: string;
  docNo?: string;
  /** Lists the data that the organisation requires and this guest lacks. Empty if nothing is missing. */
  invalidMsg?: string;
  policyInvalidInfo?: HotelPolicyInvalidInfo;
  overPriceReasonText?: string;
}
export type HotelBookingGuest = HotelEmployeeGuest | FrequentTraveller;

export type HotelPlaceOrderTraveller = HotelBookingGuest & {
  travellerType: TravellerKind;
  name: string;
  referenceId?: string;
  belongedDeptId?: string;
};

export interface HotelOrderContact {
  name: string;
  mobile: string;
  email?: string;
}

/** The order request. `pricingResultId` identifies the hotel, the dates and the number of rooms. */
export interface HotelPlaceOrderRequest {
  pricingResultId: string;
  travelType: TravelType;
  /** The guests in the order of their rooms, one for each room. */
  travelers: HotelPlaceOrderTraveller[];
  contact: HotelOrderContact;
  specialNotes: string;
  latestArrivalTime?: string;
  needInvoice: boolean;
  invoice?: OrderInvoice;
  customizeData?: string;
}

/** A night of a booked room. */
export interface HotelOrderDay {
  /** Identifies the night in a refund request. */
  id: string;
  begin: string;
  end: string;
  /** The state of the night, such as "TicketSuccess", "ReturnApply" or "Returned". */
  status: OrderStatus;
  /** The gateway may leave it out for a free night. */
  roomFee?: Amount;
}

/**
 * A refund for a room. The `roomFee` of a refunded night is negative. Fees such as `returnedServiceFee` are
 * charged for the refund, not returned.
 */
export interface HotelReturnFee {
  createTime: string;
  returnDays: { begin: string; roomFee?: Amount }[];
  returnedServiceFee?: Amount;
  returnedHandingFee?: Amount;
  returnedTrusteeFee?: Amount;
  configReturnTrusteeChargeType?: HotelTrusteeChargeType;
  configReturnTrusteeFee?: Amount;
}

export interface HotelGuestFeeInfo {
  bookRoomFee?: Amount;
  bookServiceFee?: Amount;
  purchaseAgentFee?: Amount;
  bookTrusteeFee?: Amount;
  configBookTrusteeChargeType?: HotelTrusteeChargeType;
  configBookTrusteeFee?: Amount;
  totalReturnFee?: Amount;
  returnFees?: HotelReturnFee[];
}

/** The authorisation for a room that costs more than the travel policy allows. */
export interface HotelOverrun {
  wasOver?: boolean;
  authorizeStatus?: AuthorizeStatus;
  authorizeHis?: { status?: string; toAuditEmployees?: { name: string }[] }[];
  employeeRankName?: string;
  cityLevelName?: string;
  /** The price limit for one room and night. */
  dayMaxPrice?: Amount;
  /** By how much the room exceeds the price limit, for the whole stay. */
  totalOverPrice?: Amount;
  overPriceReasonText?: string;
}

/** A room of the order with the guest who sleeps there. */
export interface HotelOrderGuest {
  /** Identifies the room in a refund request. */
  subOrderId?: string;
  guestName: string;
  docType?: string;
  /** The masked document number. `docNoCiphertext` is needed to show the full one. */
  docNo?: string;
  docNoCiphertext?: string;
  birthday?: string;
  gender?: string;
  mobile?: string;
  mobileCiphertext?: string;
  /** "Personally" if the guest pays, not the organisation. */
  payMode?: string;
  belongedDeptName?: string;
  projectName?: string;
  approvalInfo?: {
    id?: string;
    approvalNo?: string;
    approvalStatus?: string;
    approvalHis?: { status?: string; toAuditEmployeeNames?: string }[];
  };
  overrun?: HotelOverrun;
  hotelOrderOperation?: { canBeCanceled?: boolean; canBePaid?: boolean; canBeReturned?: boolean };
  dayInfos?: HotelOrderDay[];
  feeInfo?: HotelGuestFeeInfo;
}

export interface HotelOrderRoomInfo {
  roomName: string;
  bedType?: string;
  breakfast?: string;
  windowType?: string;
  wifi?: string;
  area?: string;
  floor?: string;
  pictures?: { pictureUrl: string }[];
  /** The cancellation terms of the room. */
  rule?: string;
  /** True if the room was booked at a price that the organisation has agreed with the hotel. */
  wasContractPrice?: boolean;
}

export interface HotelOrderHotel {
  name: string;
  address?: string;
  /** The hotel's phone numbers, separated by "/". */
  contactTel?: string;
  latitude?: number | string;
  longitude?: number | string;
  hotelCode: string;
  cityCode: string;
  roomInfo: HotelOrderRoomInfo;
}

export interface HotelOrder {
  id: string;
  bigOrderNo: string;
  /** A code of the dictionary "HotelOrderStatus". */
  status: OrderStatus;
  paymentStatus?: PaymentStatus;
  payMode: 'CorpCredit' | 'Personally';
  paymentAmount: Amount;
  fee?: { paymentAmount?: Amount; totalBookFee?: Amount; bookRoomFee?: Amount };
  /** "Manual" if the travel agency's staff have entered the order, not the user in the app. */
  orderSource?: string;
  createTime?: string;
  bookingTime?: string;
  bookingDateTime?: string;
  travelType?: TravelType;
  checkInDate: string;
  checkOutDate: string;
  /** The number of nights. */
  days: number;
  /** When the guests arrive at the latest. The hotel keeps the room all night. */
  latestArrivalTime?: string;
  specialNotes?: string;
  customizeFieldName?: string;
  customizeData?: string;
  contactInfo?: OrderContactInfo;
  hotel?: HotelOrderHotel;
  invoice?: OrderInvoice;
  hotelOrderOperation?: { canApplyInvoice?: boolean };
  guests?: HotelOrderGuest[];
}

export type HotelReturnMode = 'PartReturn' | 'WholeReturn';

export interface HotelRefundRequest {
  mode: HotelReturnMode;
  orderId: string;
  /** The rooms and nights to refund. Absent if the whole order is refunded. */
  returnRooms?: { subOrderId: string; dayIds: string[] }[];
}

export interface HotelOrderAuditInfo {
  /** A text for each step that must happen before a paid order is confirmed. */
  auditTips?: string[];
}
