import type { AuthorizeHistoryEntry } from '@app/approval/records';
import type { OrderFlag, PayMode, TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderContactInfo } from '@app/flight/shared/order-records';
import type { OrderInvoice } from '@app/invoice/records';

/** Train orders, which only the gateway changes; fields that are not listed pass through untouched. */

/** What one ticket costs, in yuan; what the fields mean depends on the order's `orderFlag`. */
export interface TrainOrderTicketFee {
  /** The price; of a refund the amount given back, of a change the difference. */
  ticketFee: number;
  serviceFee?: number;
  /** Charged; of a refund paid back, of a change still to collect. */
  paymentAmount: number;
  returnTicketFee?: number;
  changeTicketFee?: number;
  insuranceFee?: number;
}

export interface TrainOrderInsurance {
  insuranceProductCode: string;
  /** A code of the dictionary "InsuranceType". */
  insuranceTypeCode?: string;
  /** A code of the dictionary "InsuranceStatus"; "Purchased" while it holds. */
  insuranceStatus?: string;
  unitPrice: number;
  /** Absent until the policy is issued. */
  insuranceNumbers?: string;
  /** What a claim needs. */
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
  /** A code of the dictionary "OrderAuthorizeStatus"; "None" when nobody was asked. */
  authorizeStatus?: string;
  authorizeHis?: AuthorizeHistoryEntry[];
  /** Why nobody was asked. */
  overrunMemo?: string;
  overrunReasonText?: string;
  overrunWarningMsg?: string;
}

/** One ticket. Numbers come masked, each with a ciphertext that reveals it. */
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
  /** As the sheets of authorisations have them. */
  approvalStatus?: string;
  approvalNo?: string;
  approvalInfo?: { approvalStatus?: string; approvalNo?: string };
  overrunInfo?: TrainOverrunInfo;
  ticketFee?: TrainOrderTicketFee;
  insurances?: TrainOrderInsurance[];
  operation?: TrainPassengerOperation;
  /** Set by the app on the tickets that are returned or changed. */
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
  /** Of one ticket. */
  ticketPrice?: number;
}

export interface TrainOrder {
  id?: string;
  bigOrderNo?: string;
  /** A code of the dictionary "TrainOrderStatus". */
  status?: OrderStatus;
  orderFlag?: OrderFlag;
  /** Of a change: what is still to pay. */
  paymentAmount?: number;
  paymentStatus?: string;
  payMode?: PayMode;
  /** The end of the time to pay. */
  expirationDateTime?: string;
  bookingDateTime?: string;
  travelType?: TravelType;
  /** Can't be returned or changed in the app. */
  manualOrder?: boolean;
  /** Booked by our agents. */
  turnToManualBooking?: boolean;
  /** The rail account that bought the tickets. */
  loginUsername?: string;
  ticketNo?: string;
  ticketGate?: string;
  /** One passenger's fees stand for all. */
  allTicketsEqual?: boolean;
  invoice?: OrderInvoice;
  contactInfo?: OrderContactInfo;
  route: TrainOrderRoute;
  passengers?: TrainOrderPassenger[];
}

/** What the order's page leaves for the page of its insurances. */
export interface TrainInsuranceHandover {
  order: TrainOrder;
  insurance: TrainOrderInsurance;
}
