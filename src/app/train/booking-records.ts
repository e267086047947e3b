import type { PassengerAgeType } from '@app/core/constants/documents';
import type { TravelType } from '@app/core/constants/kinds';
import type { ValueOf } from '@app/core/constants/value-of';
import type { OrderInvoice } from '@app/invoice/records';
import type { PersonName, TravellerDoc } from '@app/people/records';
import type { TrainCheckRequest } from '@app/policy/records';

/** What booking, changing and returning train tickets sends and gets. */

export interface TrainContactInfo {
  name: string;
  mobile?: string;
  email?: string;
}

/** A passenger of the fill order, made from an employee or a frequent traveller. Dates are "YYYY-MM-DD". */
export interface TrainPassenger extends PersonName {
  id: string;
  /** The same as `id`, for travellers too. */
  employeeId: string;
  wasEmployee: boolean;
  /** The name on the ticket. */
  passengerName?: string;
  passengerType?: PassengerAgeType;
  birthday?: string;
  gender?: string;
  mobile?: string;
  email?: string;
  nationality?: string;
  docType?: string;
  docNo?: string;
  /** Issued the passport. */
  country?: string;
  expiredDate?: string;
  /** The documents on file; `isAdd` marks one that was typed into the booking. */
  employeeDocs?: (TravellerDoc & { isAdd?: boolean })[];
  /** Fields that were typed into the booking, and can be typed again: the organisation keeps nothing there. */
  typedFields?: readonly string[];
  departmentId?: string;
  departmentName?: string;
  belongedDeptId?: string;
  belongedDeptName?: string;
  projectId?: string;
  projectName?: string;
  approvalNo?: string;
  inApprovalWhiteList?: boolean;
  /** Why no name fits the document. */
  inValidDocMsg?: string;
  /** What is missing, worded for the card; empty when nothing is. */
  errorMsg?: string;
}

export interface TrainPassengerInsurance {
  insuranceCount: 1;
  insuranceProductCode: string;
  unitPrice: number;
}

/** A passenger as the gateway wants it. */
export type TrainBookingPassenger = Omit<
  TrainPassenger,
  'departmentId' | 'departmentName' | 'employeeDocs' | 'inValidDocMsg' | 'nationality' | 'errorMsg'
> & {
  passengerInsurances: TrainPassengerInsurance[];
  /** Finds the passenger of a reason for a breach. */
  referenceId: string;
  overrunReasonText?: string;
};

export type TrainRouteRequest = TrainCheckRequest['route'];

export interface TrainBookingRequest {
  invoice?: OrderInvoice;
  acceptNoSeat: boolean;
  /** Row and letter of each wish, such as "1A". */
  chooseSeats: string[];
  contact: TrainContactInfo;
  passengers: TrainBookingPassenger[];
  route: TrainRouteRequest;
  travelType: TravelType;
  reimbursementType?: 'Electronic';
  customizeData?: string;
  /** Through the traveller's own rail account, whose name follows. */
  placeBySelf: boolean;
  loginUsername: string;
  /** Our agents buy the tickets. */
  turnToManualBooking: boolean;
}

export interface TrainChangeRequest {
  orderId: string;
  chooseSeats: string[];
  feeKey: string;
  passengerIds: string[];
  route: TrainRouteRequest;
}
export type TrainChangeFeeRequest = Pick<TrainChangeRequest, 'orderId' | 'route'>;
export type TrainRefundRequest = Pick<TrainChangeRequest, 'orderId' | 'feeKey' | 'passengerIds'>;

export const TrainBookingStatus = {
  booking: 'Booking',
  success: 'Success',
  fail: 'Fail',
  cancelled: 'Cancelled',
  cancelledFailed: 'CancelledFailed',
} as const;
export type TrainBookingStatus = ValueOf<typeof TrainBookingStatus>;

/** How far the seats of a temporary order are. */
export interface TrainBookingResult {
  bookingStatus: TrainBookingStatus;
  /** The order to pay, once seats are held. */
  trainOrderId?: string;
  cancelled?: boolean;
  /** Why it failed or was cancelled. */
  result?: string;
}

/** What returning or changing one ticket costs. The gateway sends the first fields, the pages add the others. */
export interface TrainOperationFeeInfo {
  fee: number;
  serviceFee: number;
  /** The application has to bring it back. */
  feeKey?: string;
  description?: string;
  /** The fee differs from the one that was shown before. */
  isFeeChanged?: boolean;
  insuranceFee?: number;
  delta?: number;
  /** The user gets money back. */
  isHighToLow?: boolean;
  estimateReturn?: number;
  moneyDesc?: string;
  /** Asked for in order to be confirmed. */
  shouldPop?: boolean;
}

export interface TrainInsuranceProduct {
  code: string;
  /** For one passenger; sometimes digits as text. */
  price: number | string;
  description?: string;
}
export interface TrainInsuranceQuery {
  travelType: TravelType;
  ticketPrice: number;
}
export interface TrainInsuranceConfig {
  /** Insurances are offered only when this is "Single". */
  trainInsuranceOptionsForBooking?: string;
  defaultInsuranceCode?: string;
  canModify?: boolean;
  insurances?: TrainInsuranceProduct[];
}
