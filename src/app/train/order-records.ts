import type { AuthorizeHistoryEntry } from '@app/approval/records';
import type { OrderFlag, PayMode, TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderContactInfo } from '@app/flight/shared/order-records';
import type { OrderInvoice } from '@app/invoice/records';

/** Train orders, which only the gateway changes. Fields that aren't declared here are passed on unchanged. */

/** Amounts for one ticket, in yuan. The meaning of the fields depends on the order's `orderFlag`. */
export interface TrainOrderTicketFee {
  /** The ticket price; for a refund the amount paid back, for a change the price difference. */
  ticketFee: number;
  serviceFee?: number;
  /** The amount charged; for a refund the amount paid back, for a change the amount still to pay. */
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
  /** Absent until the policy is issued. */
  insuranceNumbers?: string;
  /** What the traveller needs for a claim. */
  insuranceDescription?: string;
}

/** What the gateway allows for a ticket now. */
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
  /** A code of the dictionary "OverrunPolicyOption". */
  overrunOption?: string;
  /** A code of the dictionary "OrderAuthorizeStatus"; "None" if no authorisation was requested. */
  authorizeStatus?: string;
  authorizeHis?: AuthorizeHistoryEntry[];
  /** Why no authorisation was requested. */
  overrunMemo?: string;
  overrunReasonText?: string;
  overrunWarningMsg?: string;
}

/** One ticket. Document and phone numbers are masked; each has a ciphertext to reveal it. */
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
  /** Only in the orders of authorisation requests. Other orders have `approvalInfo`. */
  approvalStatus?: string;
  approvalNo?: string;
  approvalInfo?: { approvalStatus?: string; approvalNo?: string };
  overrunInfo?: TrainOverrunInfo;
  ticketFee?: TrainOrderTicketFee;
  insurances?: TrainOrderInsurance[];
  operation?: TrainPassengerOperation;
  /** Set by the app for the tickets that the user refunds or changes. */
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
  /** For a change, the amount still to pay. */
  paymentAmount?: number;
  paymentStatus?: string;
  payMode?: PayMode;
  /** Deadline for the payment. */
  expirationDateTime?: string;
  bookingDateTime?: string;
  travelType?: TravelType;
  /** Managed by customer service: can't be refunded or changed in the app. */
  manualOrder?: boolean;
  /** Our agents buy the tickets by hand. */
  turnToManualBooking?: boolean;
  /** The 12306 account that bought the tickets. */
  loginUsername?: string;
  ticketNo?: string;
  ticketGate?: string;
  /** All passengers pay the same, so the fee page shows the list of one. */
  allTicketsEqual?: boolean;
  invoice?: OrderInvoice;
  contactInfo?: OrderContactInfo;
  route: TrainOrderRoute;
  passengers?: TrainOrderPassenger[];
}

/** What the order's detail page passes to the insurance page. */
export interface TrainInsuranceHandover {
  order: TrainOrder;
  insurance: TrainOrderInsurance;
}
