import type { ApprovalPolicyType, BizType, OverrunControlType } from '@app/core/constants/api-enums';
import type { ValueOf } from '@app/core/constants/value-of';

export const InsuranceMode = {
  Disabled: 'Disabled',
  Free: 'Free',
  Optional: 'Optional',
  Required: 'Required',
} as const;
export type InsuranceMode = ValueOf<typeof InsuranceMode>;

/** Shown through the `name` pipe. */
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
  /** The flight standard is shown only if this is true. */
  enabled?: boolean;
  preDaysEnabled?: boolean;
  /** Whole days that a flight must be booked ahead. */
  preDays?: number;
  compareHoursEnabled?: boolean;
  /** The lowest fare within this many hours before and after the chosen departure must be taken. */
  compareHours?: number;
  /** Only economy class may be booked. */
  twoCabinEnabled?: boolean;
  discountLimitEnabled?: boolean;
  /** The highest fare allowed, in tenths of the full fare ("折"). */
  discountLimit?: number;
  departureTimeLimitEnabled?: boolean;
  limitedDepartureTimeInWeekday?: TimeWindow[];
  limitedDepartureTimeInWeekend?: TimeWindow[];
  travelRequirement?: string;
}

export interface HotelPolicyConfig {
  enabled?: boolean;
  /** A price of 0 or none means no limit. */
  pricePolicies?: { cityLevelName: string; limitPrice?: number }[];
}

interface AuditProcess {
  firstAuditEmployees?: PolicyPerson[];
  secondAuditEmployees?: PolicyPerson[];
}
export interface ApprovalPolicy {
  /** Travel approvals are in use. */
  approvalEnabled?: boolean;
  /** A booking must name a travel approval. */
  approvalRequired?: boolean;
  approvalPolicyType?: ApprovalPolicyType;
  /** The products to which approval applies; all when absent or empty. */
  relatedBizTypes?: BizType[];
  /** A code of the dictionary of the same name. */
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
/** The whole policy of the user's organisation. */
export interface ClusteredTravelPolicy extends PolicyBlocks {
  travelPolicy?: {
    configName?: string;
    domesticFlightPolicy?: { policyConfig?: FlightPolicyConfig };
    domesticHotelPolicy?: { policyConfig?: HotelPolicyConfig };
  };
}
/** The policy of one product. */
export interface ProductTravelPolicy<Config = FlightPolicyConfig> extends PolicyBlocks {
  travelPolicy?: { configName?: string; policyConfig?: Config };
}

/** One list of reasons from which the traveller picks. */
export interface OverrunReasonOptions {
  enabled?: boolean;
  optionItems?: string[];
  /** Whether the list ends with "其他", which asks for a free text. */
  supportItemOthers?: boolean;
}

/** A free-text field that the organisation adds to all its booking forms. */
export interface CustomizeFieldConfig {
  useCustomizeField?: boolean;
  customizeFieldRequired?: boolean;
  customizeFieldName?: string;
  /** The text that the field starts with. */
  customizeFieldData?: string;
}

export interface InsurancePolicy {
  currentInsuranceDetail?: { insuranceMode?: InsuranceMode; [field: string]: unknown };
  [field: string]: unknown;
}

/** The organisation's booking setting for one product. */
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
  /** The project chosen for the passenger. */
  projectId?: string;
  employeeId?: string;
  travellerName: string;
}

export interface FlightCheckRequest {
  passengers: PolicyPassenger[];
  /** One route for a one-way trip, two for a round trip, the outbound first. */
  routes: {
    segments: {
      bunkId: string;
      flightsId: string;
      flightId: string;
      /** Absent for private trips of government users, which have no travel policy. */
      ignoreOverrunCheckForRecommendPrice?: boolean;
    }[];
  }[];
  travelType: string;
}

/** The lowest fare within the policy, which the gateway offers in place of the chosen one. */
export interface RecommendPriceInfo {
  bunkId: string;
  flightId: string;
  flightsId: string;
  flightNo: string;
  departureDateTime: string;
  price: number;
  priceDiff: number;
}

/** The result for each rule, with a warning text from the gateway. */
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
  /** In the order of the requested routes. */
  routeOverruns?: RouteOverrunInfo[];
}

export interface HotelCheckRequest {
  guest: { projectId?: string; employeeId?: string };
  travelType: string;
  cityCode: string;
  /** Nights. */
  days: number;
  /** The nightly prices of one room, added up. */
  totalRoomFee: number;
}
export interface HotelTravellerPolicyCheck {
  overrun?: boolean;
  /** The nightly standard in yuan, and the amount above it. */
  dayPriceLimit?: number;
  dayPriceOverrun?: number;
  /** "Forbidden" means that the booking may not be placed. */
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
  /** Clauses separated by "；". */
  cannotBookingReason?: string;
  overrunReasonTextRequired?: boolean;
  checkResults?: {
    passenger: { travellerName: string; employeeId?: string };
    overrun?: boolean;
    overrunMessage?: string;
  }[];
}
