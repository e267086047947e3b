import type { ApprovalPolicyType, BizType, OverrunControlType } from '@app/core/constants/api-enums';
import type { ValueOf } from '@app/core/constants/value-of';

export const InsuranceMode = {
  Disabled: 'Disabled',
  Free: 'Free',
  Optional: 'Optional',
  Required: 'Required',
} as const;
export type InsuranceMode = ValueOf<typeof InsuranceMode>;

/** The name of an employee who approves bookings or is notified of them. The `name` pipe formats it. */
export interface PolicyPerson {
  surnameCn?: string;
  givenNameCn?: string;
  surnameEn?: string;
  givenNameEn?: string;
}

export interface TimeWindow {
  startTime: string;
  endTime: string;
}

export interface FlightPolicyConfig {
  enabled?: boolean;
  preDaysEnabled?: boolean;
  /** How many days before departure a flight must be booked. */
  preDays?: number;
  compareHoursEnabled?: boolean;
  /**
   * The chosen flight violates the policy if a cheaper one departs within this many hours before or after it.
   */
  compareHours?: number;
  /** Despite its name, true if only economy class is allowed. */
  twoCabinEnabled?: boolean;
  discountLimitEnabled?: boolean;
  /** The highest fare allowed, in tenths of the full fare: 8 ("8折") is 80 %. */
  discountLimit?: number;
  departureTimeLimitEnabled?: boolean;
  limitedDepartureTimeInWeekday?: TimeWindow[];
  limitedDepartureTimeInWeekend?: TimeWindow[];
  travelRequirement?: string;
}

export interface HotelPolicyConfig {
  enabled?: boolean;
  /** The highest price per night for each group of cities. No limit if the price is 0 or absent. */
  pricePolicies?: { cityLevelName: string; limitPrice?: number }[];
}

interface AuditProcess {
  firstAuditEmployees?: PolicyPerson[];
  secondAuditEmployees?: PolicyPerson[];
}
export interface ApprovalPolicy {
  /** Whether bookings may use a travel approval. */
  approvalEnabled?: boolean;
  /** Whether each booking needs a travel approval. */
  approvalRequired?: boolean;
  approvalPolicyType?: ApprovalPolicyType;
  /** The products for which travel approvals are used. All products if absent or empty. */
  relatedBizTypes?: BizType[];
  /**
   * The status that a travel approval needs before a booking can use it: a code of the dictionary
   * "ApprovalStatusRequireInCreateOrder".
   */
  approvalStatusRequireInCreateOrder?: string;
  approvalProcess?: AuditProcess;
}
export interface AuthorizePolicy {
  authorizeEnabled?: boolean;
  overrunPolicyOption?: OverrunControlType;
  authorizeProcess?: AuditProcess;
}
export interface NotifyPolicy {
  enabled?: boolean;
  notifyProcess?: { notifierEmployees?: PolicyPerson[] };
}

interface PolicyBlocks {
  approvalPolicy?: ApprovalPolicy;
  authorizePolicy?: AuthorizePolicy;
  notifyPolicy?: NotifyPolicy;
}
/** The travel policy of the user's organisation for all products. */
export interface ClusteredTravelPolicy extends PolicyBlocks {
  travelPolicy?: {
    configName?: string;
    domesticFlightPolicy?: { policyConfig?: FlightPolicyConfig };
    domesticHotelPolicy?: { policyConfig?: HotelPolicyConfig };
  };
}
/** The travel policy of one product. */
export interface ProductTravelPolicy<Config = FlightPolicyConfig> extends PolicyBlocks {
  travelPolicy?: { configName?: string; policyConfig?: Config };
}

/** The reasons from which the user chooses after a policy violation, or for a refund or ticket change. */
export interface OverrunReasonOptions {
  enabled?: boolean;
  optionItems?: string[];
  /** Whether the user can also choose "其他" and type a reason. */
  supportItemOthers?: boolean;
}

/** A text field that the organisation has added to its booking forms. */
export interface CustomizeFieldConfig {
  useCustomizeField?: boolean;
  customizeFieldRequired?: boolean;
  customizeFieldName?: string;
  /**
   * Government units can suggest a text for the field that they have added to the booking form. The page on
   * which the user fills in the field opens with this text.
   */
  customizeFieldData?: string;
}

export interface InsurancePolicy {
  currentInsuranceDetail?: { insuranceMode?: InsuranceMode; [field: string]: unknown };
  [field: string]: unknown;
}

/** The organisation's booking settings for one product. */
export interface CorpBookingSetting {
  approvalEnabled?: boolean;
  approvalRequired?: boolean;
  approvalPolicyType?: ApprovalPolicyType;
  projectEnabled?: boolean;
  projectRequired?: boolean;
  creditEnabled?: boolean;
  customizeFieldConfig?: CustomizeFieldConfig;
  insurancePolicy?: InsurancePolicy;
  hotelOverrunReason?: OverrunReasonOptions;
  flightOverrunPriceReason?: OverrunReasonOptions;
  flightOverrunDiscountReason?: OverrunReasonOptions;
  flightOverrunPreDaysReason?: OverrunReasonOptions;
  flightOverrunDepartureTimeLimitReason?: OverrunReasonOptions;
  flightTicketChangeReason?: OverrunReasonOptions;
  flightTicketReturnReason?: OverrunReasonOptions;
}

export interface PolicyPassenger {
  /** The project to which the passenger's trip is charged. */
  projectId?: string;
  employeeId?: string;
  travellerName: string;
}

export interface FlightCheckRequest {
  passengers: PolicyPassenger[];
  /** The route of a one-way trip, or the outbound and the return route of a round trip. */
  routes: {
    segments: {
      bunkId: string;
      flightsId: string;
      flightId: string;
      /**
       * True if the user has switched to the recommended cheaper flight, or if that flight was sold out. The
       * gateway then no longer warns of cheaper flights. False if the user keeps the dearer flight. Absent
       * for private trips of government users, to which no travel policy applies.
       */
      ignoreOverrunCheckForRecommendPrice?: boolean;
    }[];
  }[];
  travelType: string;
}

/** The cheapest flight that follows the policy. The gateway recommends it instead of the chosen one. */
export interface RecommendPriceInfo {
  bunkId: string;
  flightId: string;
  flightsId: string;
  flightNo: string;
  departureDateTime: string;
  price: number;
  priceDiff: number;
}

/** For each rule of the flight policy: whether the chosen flight violates it, and the gateway's warning. */
export interface SegmentOverrunInfo {
  compareHoursInfo?: { compareHoursOverrun?: boolean; compareHoursWarningMsg?: string };
  curFlightLowPriceInfo?: { curFlightLowestOverrun?: boolean; curFlightLowestWarningMsg?: string };
  discountInfo?: { discountOverrun?: boolean; discountWarningMsg?: string };
  preDaysInfo?: { preDaysOverrun?: boolean; preDaysWarningMsg?: string };
  twoCabinInfo?: { twoCabinOverrun?: boolean; twoCabinWarningMsg?: string };
  departureTimeLimitInfo?: { departureTimeLimitOverrun?: boolean; departureTimeLimitWarningMsg?: string };
  recommendPriceInfo?: RecommendPriceInfo;
}
export interface RouteOverrunInfo {
  overrun?: boolean;
  segmentOverruns?: SegmentOverrunInfo[];
}
export interface FlightTravellerPolicyCheck {
  passenger?: PolicyPassenger;
  overrun?: boolean;
  /** The violations on each route, in the order of the `routes` in `FlightCheckRequest`. */
  routeOverruns?: RouteOverrunInfo[];
}

export interface HotelCheckRequest {
  guest: { projectId?: string; employeeId?: string };
  travelType: string;
  cityCode: string;
  /** The number of nights. */
  days: number;
  /** The total price of one room for all nights. */
  totalRoomFee: number;
}
export interface HotelTravellerPolicyCheck {
  overrun?: boolean;
  /** The highest price per night that the policy allows, in yuan. */
  dayPriceLimit?: number;
  /** By how much the hotel's price per night exceeds `dayPriceLimit`. */
  dayPriceOverrun?: number;
  /** The consequence of a price that violates the policy. With "Forbidden", the user can't book the hotel. */
  overrunPolicyOption?: OverrunControlType;
}

export interface TrainCheckRequest {
  passengers: PolicyPassenger[];
  route: {
    fromStation: string;
    toStation: string;
    queryId: string;
    routeClass: string;
    seatType: string;
    trainNo: string;
  };
  travelType: string;
  wasManualOrder: boolean;
}
export interface TrainTravellerPolicyCheck {
  canBooking?: boolean;
  /** Why the train can't be booked. Several reasons are separated by "；". */
  cannotBookingReason?: string;
  overrunReasonTextRequired?: boolean;
  checkResults?: {
    passenger: { travellerName: string; employeeId?: string };
    overrun?: boolean;
    overrunMessage?: string;
  }[];
}
