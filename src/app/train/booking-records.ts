import type { PassengerAgeType } from '@app/core/constants/documents';
import type { TravelType } from '@app/core/constants/kinds';
import type { ValueOf } from '@app/core/constants/value-of';
import type { OrderInvoice } from '@app/invoice/records';
import type { PersonName, TravellerDoc } from '@app/people/records';
import type { TrainCheckRequest } from '@app/policy/records';

/** This file declares the records for booking, changing and refunding train tickets. */

export interface TrainContactInfo {
  name: string;
  mobile?: string;
  email?: string;
}

/** A passenger in the booking form, made from an employee or a frequent traveller. Dates are "YYYY-MM-DD". */
export interface TrainPassenger extends PersonName {
  id: string;
  /** Always equal to `id`, even for frequent travellers, who aren't employees. */
  employeeId: string;
  wasEmployee: boolean;
  /** The passenger's name as printed on the ticket. */
  passengerName?: string;
  passengerType?: PassengerAgeType;
  birthday?: string;
  gender?: string;
  mobile?: string;
  email?: string;
  nationality?: string;
  docType?: string;
  docNo?: string;
  /** Country that issued the passport. */
  country?: string;
  expiredDate?: string;
  /**
   * The documents from the passenger's record, and those that the user has typed for this booking (`isAdd`).
   */
  employeeDocs?: (TravellerDoc & { isAdd?: boolean })[];
  /**
   * On business trips, the passenger editor locks the name, gender and birthday that the organisation has
   * stored for an employee. This list names those of the three fields that were missing there: the user has
   * typed them, and can still correct them.
   */
  typedFields?: readonly string[];
  departmentId?: string;
  departmentName?: string;
  belongedDeptId?: string;
  belongedDeptName?: string;
  projectId?: string;
  projectName?: string;
  approvalNo?: string;
  inApprovalWhiteList?: boolean;
  /**
   * Message if the passenger's record lacks the name that the chosen document needs. An ID card, for example,
   * needs the Chinese name.
   */
  inValidDocMsg?: string;
  /** Message on the passenger card about missing fields; empty if the passenger is complete. */
  errorMsg?: string;
}

export interface TrainPassengerInsurance {
  insuranceCount: 1;
  insuranceProductCode: string;
  unitPrice: number;
}

/** A passenger as the order request sends them. */
export type TrainBookingPassenger = Omit<
  TrainPassenger,
  'departmentId' | 'departmentName' | 'employeeDocs' | 'inValidDocMsg' | 'nationality' | 'errorMsg'
> & {
  passengerInsurances: TrainPassengerInsurance[];
  /** Always the same as `employeeId`. */
  referenceId: string;
  overrunReasonText?: string;
};

export type TrainRouteRequest = TrainCheckRequest['route'];

export interface TrainBookingRequest {
  invoice?: OrderInvoice;
  acceptNoSeat: boolean;
  /** Row and letter of each seat that the user prefers, such as "1A". */
  chooseSeats: string[];
  contact: TrainContactInfo;
  passengers: TrainBookingPassenger[];
  route: TrainRouteRequest;
  travelType: TravelType;
  reimbursementType?: 'Electronic';
  customizeData?: string;
  /** True if the user's own 12306 account (`loginUsername`) buys the tickets. */
  placeBySelf: boolean;
  loginUsername: string;
  /** True if customer service buys the tickets by hand. */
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

/** Response to a poll for seats: whether the railways have found seats for the order. */
export interface TrainBookingResult {
  bookingStatus: TrainBookingStatus;
  /** Id of the order to pay. Set once its seats are held. */
  trainOrderId?: string;
  cancelled?: boolean;
  /** Message that explains why the order failed or was cancelled. */
  result?: string;
}

/**
 * Fees for refunding or changing one ticket. The fields from `fee` to `description` come from the gateway;
 * the app calculates the others.
 */
export interface TrainOperationFeeInfo {
  fee: number;
  serviceFee: number;
  /** Id of this fee quote. The refund or change request must contain it. */
  feeKey?: string;
  description?: string;
  /**
   * True if the fee for a refund has changed since the refund page last showed it. The page then shows a
   * notice.
   */
  isFeeChanged?: boolean;
  insuranceFee?: number;
  delta?: number;
  /** True if the new ticket is so much cheaper that the user gets money back after the fees. */
  isHighToLow?: boolean;
  estimateReturn?: number;
  moneyDesc?: string;
  /** True if the user must confirm this fee. */
  shouldPop?: boolean;
}

export interface TrainInsuranceProduct {
  code: string;
  /** Price for one passenger. The gateway sends a number or text. */
  price: number | string;
  description?: string;
}
export interface TrainInsuranceQuery {
  travelType: TravelType;
  ticketPrice: number;
}
export interface TrainInsuranceConfig {
  /** "Single" if the booking form offers insurances; any other value if not. */
  trainInsuranceOptionsForBooking?: string;
  defaultInsuranceCode?: string;
  canModify?: boolean;
  insurances?: TrainInsuranceProduct[];
}
