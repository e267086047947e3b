import type { PayMode, TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { PenaltyRoute } from '@app/flight/shared/penalty-detail/penalties';
import type { AeroplanCard, PersonName } from '@app/people/records';
import type { IntFlightPassengerDoc } from './booking-records';

/** This file declares the records of orders for international flights. The gateway may send more fields. */

/** Price of a ticket in yuan. The fare without tax (票面价) is the sum of the first three fields. */
export interface IntFlightTicketFee {
  ticketFee: number;
  customerReservedAmount: number;
  addPrice: number;
  tax: number;
  serviceFee: number;
}

export interface IntFlightTicketSegment {
  /** The flight that the ticket is for: `segmentId` of a flight in the order. */
  orderSegmentId: string;
  /** State of the ticket: "Success" while it can be used. */
  ticketStatus?: string;
}
export interface IntFlightTicket {
  segments?: IntFlightTicketSegment[] | null;
  feeInfo?: IntFlightTicketFee;
}

export interface IntFlightPassengerInsurance {
  insuranceProductCode: string;
  insuranceTypeCode: string;
  unitPrice: number;
  insuranceCount: number;
  insuranceStatus: string;
  insuranceNumbers?: string;
  insuranceDescription?: string;
}
/** An insurance product with all passengers that it covers. */
export interface IntFlightInsuranceEntry extends IntFlightPassengerInsurance {
  passengerInfo: { name: string; insuranceCount: number }[];
}

export interface IntFlightOrderPassenger extends PersonName {
  passengerId: string;
  passengerName: string;
  passengerType: string;
  belongedDeptName?: string;
  belongedDeptFullName?: string;
  projectName?: string;
  approvalNo?: string;
  approvalStatus?: string;
  mobile?: string;
  mobileCiphertext?: string;
  email?: string;
  doc?: IntFlightPassengerDoc & { docNoCiphertext?: string };
  aeroplanCards?: AeroplanCard[];
  canReturnApply?: boolean;
  canChangeApply?: boolean;
  tickets?: IntFlightTicket[] | null;
  feeInfo?: IntFlightTicketFee;
  insurances?: IntFlightPassengerInsurance[] | null;
  /** Set by the app: true if the user has ticked the passenger for a refund or a change. */
  isSelected?: boolean;
}

export interface IntFlightOrderEnd {
  /** "YYYY-MM-DD HH:mm" in the local time of the airport. */
  dateTime: string;
  cityName: string;
  airportCode: string;
  airportName: string;
  terminal?: string;
}

type RuledSegment = NonNullable<PenaltyRoute['segments']>[number];

export interface IntFlightOrderSegment extends Pick<RuledSegment, 'baggage'> {
  segmentId: string;
  departure: IntFlightOrderEnd;
  arrival: IntFlightOrderEnd;
  /** Flight time in minutes. */
  duration: number;
  bunkName: string;
  bunkCode: string;
  airline: string;
  airlineName: string;
  flightNo: string;
  planeType?: string;
  /** Set by the app: true if the user has ticked the flight for a change. `changeDate` is the new day. */
  isSelected?: boolean;
  changeDate?: string;
  /** Set by the gateway: true if the flight can't be changed. */
  isDisabled?: boolean;
}

export interface IntFlightOrderRoute extends Pick<PenaltyRoute, 'penalty'> {
  segments?: IntFlightOrderSegment[] | null;
  /** Set by the app: true if the user has ticked the route for a refund. */
  isSelected?: boolean;
}

export interface IntFlightOrderPolicy {
  attentions?: string;
  returnPolicyDesc?: string;
  changePolicyDesc?: string;
  baggagePolicyDesc?: string;
}

export interface IntFlightOrderDetail {
  baseInfo: {
    orderId: string;
    bigOrderNo: string;
    /** A code of the dictionary "FlightOrderStatus". */
    status: OrderStatus;
    payMode: PayMode;
    travelType: TravelType;
    routeType: 'OneWay' | 'RoundTrip';
  };
  bookingInfo?: {
    /** Beijing time, wherever the user is. */
    createTime: string;
    bookingTime: string;
    /** "Build" for orders that customer service has created. Their fare rules are plain text. */
    orderSource: string;
    specialNotes?: string;
  };
  contactInfo?: { name: string; mobile: string; mobileCiphertext?: string; email?: string };
  feeInfo: { totalAmount: number };
  policy?: IntFlightOrderPolicy;
  passengers: IntFlightOrderPassenger[];
  routes: IntFlightOrderRoute[];
  canPayment: boolean;
  canCancelApply: boolean;
  /**
   * Set by the order's detail page: true if a ticket of the order was refunded or changed before. The user
   * can then choose only one passenger for each refund or change request.
   */
  isSeparate?: boolean;
  /** The user's reason for a refund or change. The app keeps it here until it sends the request. */
  applyReason?: string;
}

export interface IntFlightReturnApplyRequest {
  orderId: string;
  passengerIds: string[];
  returnReason: string;
  segmentIds: string[];
  voluntary: boolean;
}

export interface IntFlightChangeSegment {
  /** The new day of the flight, "YYYY-MM-DD". */
  changeDate: string;
  segmentId: string;
}
export interface IntFlightChangeApplyRequest {
  orderId: string;
  passengerIds: string[];
  changeReason: string;
  segments: IntFlightChangeSegment[];
  changeRequirement: string;
}
