import type { TravelType } from '@app/core/constants/kinds';
import type { AeroplanCard, DeliveryAddress, TravellerDoc } from '@app/people/records';
import type { CustomizeFieldConfig } from '@app/policy/records';
import type { IntFlightRouteRef } from './search-records';

/** The travel document of a passenger in an order. */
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

/** A passenger of an order: an employee or a frequent traveller, so only one of the two ids is set. */
export interface CommonFlightPassenger {
  surnameEn?: string | null;
  givenNameEn?: string | null;
  mobile?: string | null;
  email?: string | null;
  /** Age group on the first departure day; absent without a birthday. */
  passengerType?: string;
  doc?: IntFlightPassengerDoc;
  aeroplanCards?: AeroplanCard[];
  /** The frequent-flyer card that collects the points of this booking. */
  aeroplanCard?: AeroplanCard;
  /** Whether the user has switched the card on; absent until the passenger editor has saved the record. */
  cardToggleChecked?: boolean;
  employeeId?: string | null;
  travellerId?: string | null;
  belongedDeptId?: string | null;
  belongedDeptName?: string | null;
  inApprovalWhiteList?: boolean;
  /** All stored documents of the person. */
  orginDoc?: TravellerDoc[];
  projectId?: string | null;
  projectName?: string | null;
  approvalNo?: string | null;
  verifyIdentityBankCode?: string | null;
}

/** What the organisation requires for this booking; an absent flag means false. */
export interface CommonFlightPassengerConfig {
  projectEnabled?: boolean;
  projectRequired?: boolean;
  approvalEnabled?: boolean;
  /** The user types the number instead of choosing a travel approval. */
  inputApprovalNoEnabled?: boolean;
  approvalRequired?: boolean;
  canBookingForOthers?: boolean;
  wasGreenChannel?: boolean;
  customizeFieldConfig?: CustomizeFieldConfig;
}

export interface PassengerCheckResult {
  valid: boolean;
  /** Empty if nothing is missing. */
  error: string;
}

/** An entry in the passenger list. */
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
  /** Only for orders that the user pays personally. */
  requireReimbursement?: boolean;
  distribution?: Omit<DeliveryAddress, 'invoice'> & { distMode: string };
  contact: IntFlightContact;
  customizeData: string;
  /** One for each trip, the outbound first. */
  routes: IntFlightRouteRef[];
  specialNotes?: string;
  travelType: TravelType;
}

export interface AvailableDocsRequest {
  routes: IntFlightRouteRef[];
  passengerCountryCode?: string;
}
export interface AvailableDocs {
  /** Codes of the dictionary "DocType"; empty if the gateway doesn't know the allowed documents. */
  availableDocTypes?: string[];
}
