import type { PassengerType } from '@app/core/constants/api-enums';
import type { PassengerAgeType } from '@app/core/constants/documents';
import type { TravelType } from '@app/core/constants/kinds';
import type { OrderInvoice } from '@app/invoice/records';
import type { DeliveryAddress, PersonName, TravellerDoc } from '@app/people/records';
import type { FlightCheckRequest } from '@app/policy/records';
import type { FlightBookingStatus, IdentityVerifyStatus } from './flight-codes';
import type { BunkPrice, FlightTax } from './flight-records';

/** What the fill orders of all lines know about a passenger. Dates are "YYYY-MM-DD". */
export interface FlightPassenger extends PersonName {
  id?: string;
  /** The name on the ticket. */
  passengerName: string;
  /** The kind of fare; a teenager flies as an adult. */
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

/** A passenger of the corporate line, made from an employee or a frequent traveller. */
export interface FillOrderPassenger extends FlightPassenger {
  employeeId?: string;
  /** The documents on file; `isAdd` marks one that was typed into the booking. */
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
  /** The airline's agreement does not cover this passenger. */
  isNotInWhiteList?: boolean;
  /** Why no name fits the document. */
  inValidDocMsg?: string;
  /** What is missing or wrong, worded for the card; empty when nothing is. */
  errorMsg?: string;
}

/** A passenger of the government line on business, who pays by official card or through a paying unit. */
export interface OrganisationPassenger extends FillOrderPassenger {
  /** The Chinese name as typed on a private trip. */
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
  /** The document of the last edit, and what its identity check has said. */
  verifyResult?: Pick<GpIdentityVerifyItem, 'docType' | 'docNo' | 'verifyStatus'>;
  verifyStatus?: IdentityVerifyStatus;
  /** What is missing or wrong; empty when nothing is. */
  errors?: string;
}

export interface GpIdentityVerifyItem {
  docNo?: string;
  docType?: string;
  passengerName: string;
  verifyIdentityBankCode?: string | null;
  verifyStatus?: IdentityVerifyStatus;
}

/** What the organisation's policy asks of a booking. Made anew for every visit; what is not set is not asked. */
export interface FlightFillOrderConfigStatus {
  isPersonallyPay?: boolean;
  canAddEmployee?: boolean;
  canBookingForOthers?: boolean;
  wasGreenChannel?: boolean;
  projectEnabled?: boolean;
  projectRequired?: boolean;
  approvalEnabled?: boolean;
  approvalRequired?: boolean;
  /** The number of the approval sheet is typed rather than picked. */
  canInputApproval?: boolean;
  useCustomizeField?: boolean;
  customizeFieldRequired?: boolean;
}

/** The fares of the chosen trips: one entry for each route in every list. */
export interface FlightBunkFares {
  adult: BunkPrice[];
  /** Empty until asked for. */
  child: BunkPrice[];
  infant: BunkPrice[];
  adultTax: FlightTax[];
  /** Undefined where the flight names no taxes: then the fare does. */
  childTax: (FlightTax | undefined)[];
  infantTax: (FlightTax | undefined)[];
  adultCount: number;
  childCount: number;
  infantCount: number;
}

/** A product that may be bought with the ticket. */
export interface FlightInsuranceProduct {
  code: string;
  /** For one passenger and route; sometimes digits as text. */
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
  /** 1 also on a round trip: the gateway counts the routes. */
  insuranceCount: 1;
  insuranceProductCode: string;
  unitPrice: number;
}

/** Why the policy was not kept; the same for all passengers. */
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
  /** Wants to hear of delays and gate changes. */
  dynamicRequired?: boolean | null;
  mobile: string;
}

/** Working fields of the screens that the gateway does not want. */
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
  /** The frequent traveller of a private trip. */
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
  /** Both only when the traveller pays. */
  invoice?: OrderInvoice;
  distribution?: Partial<DeliveryAddress>;
}

export interface FlightBookingResult {
  orderId: string;
  status: FlightBookingStatus;
  /** Why the seats were not to be had. */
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
