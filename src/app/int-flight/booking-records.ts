import type { TravelType } from '@app/core/constants/kinds';
import type { AeroplanCard, DeliveryAddress, TravellerDoc } from '@app/people/records';
import type { CustomizeFieldConfig } from '@app/policy/records';
import type { IntFlightRouteRef } from './search-records';

/** The document that a ticket is booked with. */
export interface IntFlightPassengerDoc {
  docType?: string;
  docNo?: string;
  /** "YYYY-MM-DD" */
  docExpiredDate?: string | null;
  /** Nationality, a code of the dictionary "Country". */
  countryCode?: string;
  /** "YYYY-MM-DD" */
  birthday?: string;
  gender?: string;
}

/** One traveller of an order: an employee or a frequent traveller, never both. */
export interface CommonFlightPassenger {
  surnameEn?: string | null;
  givenNameEn?: string | null;
  mobile?: string | null;
  email?: string | null;
  /** By the age at the first departure; absent without a birthday. */
  passengerType?: string;
  doc?: IntFlightPassengerDoc;
  aeroplanCards?: AeroplanCard[];
  /** The one that this booking counts for. */
  aeroplanCard?: AeroplanCard;
  /** Absent until the editor has saved the record. */
  cardToggleChecked?: boolean;
  employeeId?: string | null;
  travellerId?: string | null;
  belongedDeptId?: string | null;
  belongedDeptName?: string | null;
  inApprovalWhiteList?: boolean;
  /** Every document that the person holds. */
  orginDoc?: TravellerDoc[];
  projectId?: string | null;
  projectName?: string | null;
  approvalNo?: string | null;
  verifyIdentityBankCode?: string | null;
}

/** What the organisation asks for in this booking; an absent flag is off. */
export interface CommonFlightPassengerConfig {
  projectEnabled?: boolean;
  projectRequired?: boolean;
  approvalEnabled?: boolean;
  /** The number is typed in, not picked. */
  inputApprovalNoEnabled?: boolean;
  approvalRequired?: boolean;
  canBookingForOthers?: boolean;
  wasGreenChannel?: boolean;
  customizeFieldConfig?: CustomizeFieldConfig;
}

export interface PassengerCheckResult {
  valid: boolean;
  /** Empty when nothing is missing. */
  error: string;
}

/** An entry of the passenger chooser. */
export interface PassengerListItem {
  passengerId: string;
  nameCn: string | null;
  nameEn: string | null;
  selected: boolean;
  origin: 'employee' | 'frequent';
  checkResult?: PassengerCheckResult;
}

export interface IntFlightContact {
  name: string;
  mobile: string;
  email?: string;
  specialNotes?: string;
  customizeData?: string;
}

export interface IntFlightPlaceOrderRequest {
  passengers: CommonFlightPassenger[];
  /** Only when the order is paid personally. */
  requireReimbursement?: boolean;
  distribution?: Omit<DeliveryAddress, 'invoice'> & { distMode: string };
  contact: IntFlightContact;
  customizeData: string;
  /** One for each trip, in their order. */
  routes: IntFlightRouteRef[];
  specialNotes?: string;
  travelType: TravelType;
}

export interface AvailableDocsRequest {
  routes: IntFlightRouteRef[];
  passengerCountryCode?: string;
}
export interface AvailableDocs {
  /** Codes of the dictionary "DocType"; none as long as they aren't known. */
  availableDocTypes?: string[];
}
