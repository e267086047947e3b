import type { AuthorizeHistoryEntry } from '@app/approval/records';
import type { OrderFlag, PayMode, TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderContactInfo } from '@app/flight/shared/order-records';
import type { OrderInvoice } from '@app/invoice/records';

/** This file declares the records of train orders. The gateway may send more fields. */

/** Amounts for one ticket, in yuan. The meaning of the fields depends on the order's `orderFlag`. */
export interface TrainOrderTicketFee {
  /**
   * The ticket price without fees and insurance. For a change, the difference between the two ticket prices.
   */
  ticketFee: number;
  serviceFee?: number;
  /**
   * The amount charged, with fees and insurance. For a refund the amount paid back, for a change the amount
   * still to pay.
   */
  paymentAmount: number;
  returnTicketFee?: number;
  changeTicketFee?: number;
  insuranceFee?: number;
}

export interface TrainOrderInsurance {
  insuranceProductCode: string;
  /** A code of the dictionary "InsuranceType". */
  insuranceTypeCode?: string;
  /** A code of the dictionary "InsuranceStatus"; "Purchased" while the insurance is valid. */
  insuranceStatus?: string;
  unitPrice: number;
  /** Numbers of the insurance policies. Missing until the insurer has issued them. */
  insuranceNumbers?: string;
  /** Text that explains how to make a claim. */
  insuranceDescription?: string;
}

/** The actions that the gateway allows for a ticket now. */
export interface TrainPassengerOperation {
  canBePaid?: boolean;
  canBeCanceled?: boolean;
  canBeReturned?: boolean;
  canBeChanged?: boolean;
  reasonForCannotReturn?: string;
  reasonForCannotChange?: string;
}

export interface TrainOverrunInfo {
  wasOver?: boolean;
  /** The consequence of a violation of the travel policy: a code of the dictionary "OverrunPolicyOption". */
  overrunOption?: string;
  /** State of the authorisation (dictionary "OrderAuthorizeStatus"). "None" if none was requested. */
  authorizeStatus?: string;
  authorizeHis?: AuthorizeHistoryEntry[];
  /**
   * Explains why no authorisation was requested for this ticket, although it violates the travel policy. The
   * gateway writes this text.
   */
  overrunMemo?: string;
  overrunReasonText?: string;
  overrunWarningMsg?: string;
}

/**
 * A passenger with their ticket. Document and phone numbers are masked. To show a full number, the app
 * sends its ciphertext to the gateway.
 */
export interface TrainOrderPassenger {
  id?: string;
  passengerName: string;
  docType?: string;
  docNo?: string;
  docNoCiphertext?: string;
  seatNo?: string;
  /** A code of the dictionary "TrainOrderStatus". */
  status?: OrderStatus;
  birthday?: string;
  gender?: string;
  mobile?: string;
  mobileCiphertext?: string;
  belongedDeptName?: string;
  projectName?: string;
  /** The passenger's travel approval. */
  approvalInfo?: { approvalStatus?: string; approvalNo?: string };
  /**
   * The fields of `approvalInfo` once more. The page of an authorisation reads them if `approvalInfo` is missing.
   */
  approvalStatus?: string;
  approvalNo?: string;
  overrunInfo?: TrainOverrunInfo;
  ticketFee?: TrainOrderTicketFee;
  insurances?: TrainOrderInsurance[];
  operation?: TrainPassengerOperation;
  /**
   * The user can change some tickets of an order and keep the others. True if this ticket is to be changed.
   * Set by the app, not by the gateway.
   */
  isSelected?: boolean;
}

export interface TrainOrderRoute {
  trainCode: string;
  departureStationName: string;
  departureStationCode: string;
  arrivalStationName: string;
  arrivalStationCode: string;
  departureDateTime: string;
  arrivalDateTime: string;
  /** A code of the dictionary "TrainSeatType". */
  seatType?: string;
  /** Price of one ticket. */
  ticketPrice?: number;
}

export interface TrainOrder {
  id?: string;
  bigOrderNo?: string;
  /** A code of the dictionary "TrainOrderStatus". */
  status?: OrderStatus;
  orderFlag?: OrderFlag;
  /** Amount to pay. For a ticket change, only the difference that is still to pay. */
  paymentAmount?: number;
  paymentStatus?: string;
  payMode?: PayMode;
  /** Deadline for paying the order. */
  expirationDateTime?: string;
  bookingDateTime?: string;
  travelType?: TravelType;
  /** True if customer service manages the order. The user can't refund or change it in the app. */
  manualOrder?: boolean;
  /** True if customer service buys the tickets by hand. */
  turnToManualBooking?: boolean;
  /** The 12306 account that bought the tickets. */
  loginUsername?: string;
  ticketNo?: string;
  ticketGate?: string;
  /** True if all passengers pay the same. The fee page then shows one list of fees, not one for each. */
  allTicketsEqual?: boolean;
  invoice?: OrderInvoice;
  contactInfo?: OrderContactInfo;
  route: TrainOrderRoute;
  passengers?: TrainOrderPassenger[];
}

/** The data that the order's detail page passes to the insurance page. */
export interface TrainInsuranceHandover {
  order: TrainOrder;
  insurance: TrainOrderInsurance;
}
