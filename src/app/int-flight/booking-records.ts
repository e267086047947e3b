import type { TravelType } from '@app/core/constants/kinds';
import type { AeroplanCard, DeliveryAddress, TravellerDoc } from '@app/people/records';
import type { CustomizeFieldConfig } from '@app/policy/records';
import type { IntFlightRouteRef } from './search-records';

/** The travel document of a passenger in an order. */
export interface IntFlightPassengerDoc {
  docType?: string;
  docNo?: string;
  /** Expiry date, "YYYY-MM-DD". */
  docExpiredDate?: string | null;
  /** Nationality, a code of the dictionary "Country". */
  countryCode?: string;
  /** "YYYY-MM-DD" */
  birthday?: string;
  gender?: string;
}

/**
 * A passenger in the booking form and in the order request. `employeeId` is set for an employee,
 * `travellerId` for a frequent traveller.
 */
export interface CommonFlightPassenger {
  surnameEn?: string | null;
  givenNameEn?: string | null;
  mobile?: string | null;
  email?: string | null;
  /**
   * Age group ("Adult", "Child" or "Infant") on the first departure day. Missing if the birthday is unknown.
   */
  passengerType?: string;
  doc?: IntFlightPassengerDoc;
  aeroplanCards?: AeroplanCard[];
  /** The frequent-flyer card that collects the points of this booking. */
  aeroplanCard?: AeroplanCard;
  /**
   * False if the user has switched the frequent-flyer card off in the passenger editor. Missing if the
   * passenger hasn't been edited, which counts as true.
   */
  cardToggleChecked?: boolean;
  employeeId?: string | null;
  travellerId?: string | null;
  belongedDeptId?: string | null;
  belongedDeptName?: string | null;
  inApprovalWhiteList?: boolean;
  /** All documents in the passenger's profile. `doc` is the one that the passenger uses for this booking. */
  orginDoc?: TravellerDoc[];
  projectId?: string | null;
  projectName?: string | null;
  approvalNo?: string | null;
  verifyIdentityBankCode?: string | null;
}

/** The organisation's rules for this booking. A missing flag counts as false. */
export interface CommonFlightPassengerConfig {
  projectEnabled?: boolean;
  projectRequired?: boolean;
  approvalEnabled?: boolean;
  /** True if the user types the number of the travel approval instead of choosing it from a list. */
  inputApprovalNoEnabled?: boolean;
  approvalRequired?: boolean;
  canBookingForOthers?: boolean;
  wasGreenChannel?: boolean;
  customizeFieldConfig?: CustomizeFieldConfig;
}

export interface PassengerCheckResult {
  valid: boolean;
  /** Message about missing or wrong fields; empty if the passenger is complete. */
  error: string;
}

/** A person in the list from which the user chooses passengers. */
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
  /** Set only for orders that the user pays personally. */
  requireReimbursement?: boolean;
  distribution?: Omit<DeliveryAddress, 'invoice'> & { distMode: string };
  contact: IntFlightContact;
  customizeData: string;
  /** The chosen flight offers: the outbound trip first, then the return. */
  routes: IntFlightRouteRef[];
  specialNotes?: string;
  travelType: TravelType;
}

export interface AvailableDocsRequest {
  routes: IntFlightRouteRef[];
  passengerCountryCode?: string;
}
export interface AvailableDocs {
  /**
   * Document types that passengers may use on this trip (dictionary "DocType"). If the gateway has no such
   * list for the trip, it is empty, and the app accepts only passports.
   */
  availableDocTypes?: string[];
}
