import type { PassengerType } from '@app/core/constants/api-enums';
import type { PassengerAgeType } from '@app/core/constants/documents';
import type { TravelType } from '@app/core/constants/kinds';
import type { OrderInvoice } from '@app/invoice/records';
import type { DeliveryAddress, PersonName, TravellerDoc } from '@app/people/records';
import type { FlightCheckRequest } from '@app/policy/records';
import type { FlightBookingStatus, IdentityVerifyStatus } from './flight-codes';
import type { BunkPrice, FlightTax } from './flight-records';

/** The passenger fields that all booking forms use. Dates are "YYYY-MM-DD". */
export interface FlightPassenger extends PersonName {
  id?: string;
  /** The name on the ticket. */
  passengerName: string;
  /** Which fare the passenger pays. Teenagers pay the adult fare. */
  passengerType?: PassengerType;
  passengerAgeType?: PassengerAgeType;
  birthday?: string;
  gender?: string;
  nationality?: string;
  docType?: string;
  docNo?: string;
  docExpiredDate?: string;
  mobile?: string;
  email?: string;
  wasEmployee: boolean;
}

/** A passenger of a corporate booking, made from an employee or a frequent traveller. */
export interface FillOrderPassenger extends FlightPassenger {
  employeeId?: string;
  /**
   * The passenger's documents. `isAdd` marks one that the user typed into the booking; all others come from
   * the gateway.
   */
  employeeDocs?: (TravellerDoc & { isAdd?: boolean })[];
  departmentId?: string;
  departmentName?: string;
  belongedDeptId?: string;
  belongedDeptName?: string;
  projectId?: string;
  projectName?: string;
  approvalId?: string;
  approvalNo?: string;
  inApprovalWhiteList?: boolean;
  wasGreenChannel?: boolean;
  /** True if the chosen fare is an agreed price (协议价) that the airline doesn't sell to this passenger. */
  isNotInWhiteList?: boolean;
  /** The error text if the passenger has no name in the language of the document. */
  inValidDocMsg?: string;
  /** The text on the passenger's card about missing or wrong data. Empty if there is none. */
  errorMsg?: string;
}

/**
 * A passenger of an organisation's booking. On business trips of government users, the bank of the official
 * card (公务卡) or the paying unit is set.
 */
export interface OrganisationPassenger extends FillOrderPassenger {
  /** The Chinese name that the user has typed. Missing on business trips. */
  name?: string;
  verifyIdentityBankCode?: string | null;
  budgetUnitCode?: string;
  budgetUnitName?: string;
  verifyStatus?: IdentityVerifyStatus;
}

/** A passenger of a government user's private trip: one of the user's frequent travellers. */
export interface GpSkFlightPassenger extends FlightPassenger {
  docs?: TravellerDoc[];
  verifyIdentityBankCode?: string | null;
  /** The document that was edited last, and the result of its identity check. */
  verifyResult?: Pick<GpIdentityVerifyItem, 'docType' | 'docNo' | 'verifyStatus'>;
  verifyStatus?: IdentityVerifyStatus;
  /** The text on the passenger's card about missing or wrong data. Empty if there is none. */
  errors?: string;
}

export interface GpIdentityVerifyItem {
  docNo?: string;
  docType?: string;
  passengerName: string;
  verifyIdentityBankCode?: string | null;
  verifyStatus?: IdentityVerifyStatus;
}

/** The organisation's settings for bookings. A missing setting counts as false. */
export interface FlightFillOrderConfigStatus {
  isPersonallyPay?: boolean;
  canAddEmployee?: boolean;
  canBookingForOthers?: boolean;
  wasGreenChannel?: boolean;
  projectEnabled?: boolean;
  projectRequired?: boolean;
  approvalEnabled?: boolean;
  approvalRequired?: boolean;
  /** Whether the user types the number of the travel approval instead of choosing it. */
  canInputApproval?: boolean;
  useCustomizeField?: boolean;
  customizeFieldRequired?: boolean;
}

/**
 * The fares and taxes of the chosen flights. Each list has one entry for each flight, the outbound one first.
 */
export interface FlightBunkFares {
  adult: BunkPrice[];
  /** Child and infant fares are empty until they have loaded. */
  child: BunkPrice[];
  infant: BunkPrice[];
  adultTax: FlightTax[];
  /**
   * The taxes of a child and of an infant on each flight. Undefined if the gateway sends the taxes as part of
   * the fares: they are then in the lists `child` and `infant` above.
   */
  childTax: (FlightTax | undefined)[];
  infantTax: (FlightTax | undefined)[];
  adultCount: number;
  childCount: number;
  infantCount: number;
}

/** An insurance that can be bought with the ticket. */
export interface FlightInsuranceProduct {
  code: string;
  /** The price for one passenger on one route. The gateway sometimes sends it as text. */
  price: number | string;
  /** A code of the dictionary "InsuranceType". */
  insuranceType: string;
  description?: string;
}
export interface FlightInsuranceInfo {
  defaultInsuranceCode?: string;
  insurances?: FlightInsuranceProduct[];
}
export interface PassengerInsurance {
  /** Always 1. On a round trip, the gateway multiplies it by the number of routes. */
  insuranceCount: 1;
  insuranceProductCode: string;
  unitPrice: number;
}

/** The user's reasons for policy violations, the same for all passengers. */
export interface OverrunReasonTexts {
  lowPriceReasonText?: string;
  preDaysReasonText?: string;
  departureTimeLimitReasonText?: string;
  overrunDiscountReasonText?: string;
}

export type FlightBookingRoute = FlightCheckRequest['routes'][number];

export interface FlightBookingContact {
  name: string;
  email?: string | null;
  /** Whether the contact wants messages about delays and gate changes. */
  dynamicRequired?: boolean | null;
  mobile: string;
}

/** Passenger fields that the order request leaves out, since only the pages use them. */
type WorkingField =
  | 'departmentId'
  | 'departmentName'
  | 'employeeDocs'
  | 'isNotInWhiteList'
  | 'inValidDocMsg'
  | 'errorMsg'
  | 'passengerAgeType'
  | 'wasGreenChannel'
  | keyof PersonName;

export interface FlightBookingPassenger
  extends Omit<OrganisationPassenger, WorkingField | 'name'>, OverrunReasonTexts {
  /** The id of the frequent traveller on a private trip; null on a business trip. */
  travellerId: string | null;
  passengerInsurances: PassengerInsurance[];
}

export interface FlightBookingRequest {
  requireReimbursement: boolean;
  passengers: FlightBookingPassenger[];
  contact: FlightBookingContact;
  routes: FlightBookingRoute[];
  travelType: TravelType;
  operateSource: string;
  customizeData?: string;
  /** If the organisation pays for the trip, `invoice` and `distribution` are missing. */
  invoice?: OrderInvoice;
  distribution?: Partial<DeliveryAddress>;
}

export interface FlightBookingResult {
  orderId: string;
  status: FlightBookingStatus;
  /** Why the seats could not be booked. */
  bookingResult?: string;
}

export interface RepeatFlightBookingQuery {
  routes: {
    flightNo: string;
    arrivalCityCode?: string;
    arrivalDateTime: string;
    departureCityCode?: string;
    departureDateTime: string;
  }[];
  passengers: { docNo?: string; docType?: string; passengerName: string }[];
}
export interface RepeatFlightBookingResult {
  hasRepeat?: boolean;
  canBook?: boolean;
  blockBookingMessages?: string[];
  warningMessages?: string[];
}

interface WhitelistPassenger {
  name: string;
  docType?: string;
  docNo?: string;
}
export interface ProtocolOfRoute {
  airlineCode: string;
  protocolCode: string;
}
export interface ProtocolWhitelistQuery {
  passengers: WhitelistPassenger[];
  protocols: ProtocolOfRoute[];
}
export interface ProtocolWhitelistResult {
  matched: boolean;
  passengers?: (WhitelistPassenger & { matched: boolean })[];
}

export interface ServiceFeeQuery {
  flightPriceSource?: string;
  operateCategory: 'Booking';
}
