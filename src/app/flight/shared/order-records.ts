import type { ExpressStatus, PaymentStatus, RefundMode } from '@app/core/constants/api-enums';
import type { OrderFlag, PayMode, TravelType, TripType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderOperation } from '@app/core/constants/orders';
import type { OrderInvoice } from '@app/invoice/records';
import type { DeliveryAddress } from '@app/people/records';
import type { IdentityVerifyStatus } from './flight-codes';
import type {
  BunkPolicy,
  BunkPrice,
  FlightRouteInfo,
  FlightSearchAnswer,
  FlightStop,
} from './flight-records';

/** The records of domestic flight orders. The gateway sends more fields than those declared here. */

/** The fees of one ticket, in yuan. */
export interface FlightFeeInfo {
  /** The ticket's id in refund and change requests. */
  ticketId: string;
  ticketFee: number;
  serviceFee: number;
  oilFee: number;
  airportFee: number;
  insuranceFee?: number;
  changeTicketFee?: number;
  /** The fee for refunding the ticket. Before the refund it may be missing or 0. */
  returnTicketFee?: number;
}

export interface FlightOrderInsurance {
  insuranceProductCode: string;
  unitPrice: number;
  totalPrice?: number;
  insuranceCount?: number;
  /** A code of the dictionary "InsuranceStatus". */
  insuranceStatus?: string;
  insuranceNumbers?: string;
  /** A text about what the user needs for an insurance claim. */
  insuranceDescription?: string;
}

/** The policy violations of a booking, with the reasons that the user gave. */
export interface FlightOverrunInfo {
  lowPriceOverrun?: boolean;
  lowPriceWarningMsg?: string;
  lowPriceReasonText?: string;
  preDaysOverrun?: boolean;
  preDaysWarningMsg?: string;
  preDaysReasonMsg?: string;
  departureTimeLimitOverrun?: boolean;
  departureTimeLimitWarningMsg?: string;
  departureTimeLimitReasonMsg?: string;
  discountOverrun?: boolean;
  discountOverrunWarningMsg?: string;
  discountOverrunReasonText?: string;
  authorizeStatus?: string;
}

export interface FlightOrderTicket {
  /** A code of the dictionary "FlightOrderStatus". */
  status?: OrderStatus;
  ticketNo?: string;
  /** A code of the dictionary "FlightNetCheckInStatus". */
  netCheckInStatus?: string;
  seatNo?: string;
  boardingCardFilePath?: string;
  ticketOperation?: { canBeChanged?: boolean; canBeReturned?: boolean };
  feeInfo: FlightFeeInfo;
  insurance?: FlightOrderInsurance[];
  overrunInfo?: FlightOverrunInfo;
}

export interface FlightOrderPassenger {
  passengerName: string;
  /** "Adult", "Child" or "Infant". */
  passengerType: string;
  docType?: string;
  /**
   * The document number, with some characters hidden. To show the full number, the app sends
   * `docNoCiphertext` to the gateway, which decrypts it.
   */
  docNo?: string;
  docNoCiphertext?: string;
  birthday?: string;
  gender?: string;
  nationality?: string;
  expiredDate?: string;
  mobile?: string;
  mobileCiphertext?: string;
  belongedDeptName?: string;
  projectName?: string;
  approvalNo?: string;
  approvalStatus?: string;
  /** The code of the bank that has issued the passenger's official card (公务卡). */
  verifyIdentityBankCode?: string;
  budgetUnitCode?: string;
  /**
   * The passenger's tickets, one for each route: `flightOrderTicketBos[1]` is the ticket for `routes[1]` of
   * the order. Don't filter this list before you take a ticket by its index.
   */
  flightOrderTicketBos: FlightOrderTicket[];
}

export interface FlightOrderSegment {
  flightNo: string;
  airline: string;
  airlineName: string;
  codeShare?: boolean;
  opFlightNo?: string;
  planeType?: string;
  meal?: string;
  departureDateTime: string;
  arrivalDateTime: string;
  /** The flight time in minutes. */
  duration?: number;
  departureCityName: string;
  arrivalCityName: string;
  departureCityCode?: string;
  arrivalCityCode?: string;
  departureAirportName?: string;
  arrivalAirportName?: string;
  departureTerminal?: string;
  arrivalTerminal?: string;
  stopInfo?: FlightStop[];
  /** The name and the code of the cabin, as the pages show them. */
  displayBunkPrice?: { bunkName?: string; bunkCode?: string };
  bunkPrice?: BunkPrice & { bunkName?: string; bunkCode?: string };
  /** The fare rules as they were when the ticket was booked. */
  bunkPolicy?: BunkPolicy;
}

export interface FlightOrderRoute {
  /** Always a single flight: the app sells no domestic routes with a change of planes. */
  segments: FlightOrderSegment[];
}

export interface OrderContactInfo {
  name: string;
  mobile?: string;
  mobileCiphertext?: string;
  email?: string;
  /** Whether the contact gets messages about delays and gate changes. */
  dynamicRequired?: boolean;
}

export interface DistributionTrace {
  traceState?: ExpressStatus;
  traceDescription?: string;
  traceTime?: string;
}

export interface DistributionTracking {
  /** A code of the dictionary "CustomerDistStatus". */
  customerDistStatus?: string;
  /** A code of the dictionary "ExpressCompany". */
  expressCompanyCode?: string;
  expressNo?: string;
  traces?: DistributionTrace[];
}

export interface FlightOrderDetail {
  id: string;
  bigOrderId: string;
  /** The order number that the user sees. */
  bigOrderNo: string;
  /** A code of the dictionary "FlightOrderStatus". */
  status: OrderStatus;
  paymentStatus: PaymentStatus;
  payMode: PayMode;
  /** "WaitReview" while customer service is working on the order: the user can't change it then. */
  modifyStatus?: string;
  verifyStatus?: IdentityVerifyStatus;
  orderFlag: OrderFlag;
  routeType: TripType;
  travelType: TravelType;
  paymentAmount: number;
  /** How much airline agreements have reduced the price. */
  savingAmount?: number;
  createTime: string;
  bookingTime?: string;
  contactInfo?: OrderContactInfo;
  customizeFieldName?: string;
  customizeData?: string;
  flightOrderOperation: {
    canBeCanceled?: boolean;
    canBePaid?: boolean;
    canApplyInvoice?: boolean;
    canApplyReimbursement?: boolean;
  };
  /** Outbound first. */
  routes: FlightOrderRoute[];
  passengers: FlightOrderPassenger[];
  invoice?: OrderInvoice;
  distributionSummary?: {
    /**
     * The address to which the voucher (报销凭证) and the invoice are sent. Missing until the user has requested
     * them.
     */
    distribution?: DeliveryAddress & { mobileCiphertext?: string };
    distributionTracking?: DistributionTracking;
  };
}

/** The user's choices for a refund or a change. */
export interface FlightOperationParams {
  order: FlightOrderDetail;
  /** The elements of `order.routes` at `routeIndexs`. */
  routes: FlightOrderRoute[];
  passengers: FlightOrderPassenger[];
  /** Why the user wants the refund or change. Empty if the organisation doesn't ask for a reason. */
  reason: string;
  /** The ids of the passengers' tickets on the chosen routes, separated by commas. */
  ticketIds: string;
  routeIndexs: number[];
  operation: OrderOperation;
}

export interface SelectRouteParams {
  operation: OrderOperation;
  order: FlightOrderDetail;
  isRoundTrip: boolean;
  canMultiSelect: boolean;
  title: string;
  text: string;
}

export interface SelectSeatParams {
  netCheckInData: NetCheckInStatusResult;
  order: FlightOrderDetail;
}

/** A booking whose fare was no longer available, so the user books another flight instead. */
export interface ReplacedBooking {
  routes: {
    segments: Pick<
      FlightOrderSegment,
      'flightNo' | 'departureDateTime' | 'departureCityName' | 'arrivalCityName'
    >[];
  }[];
  passengers: Pick<FlightOrderPassenger, 'passengerName' | 'approvalNo'>[];
}

/**
 * Stored when the user has to book another flight because the fare of the first one is gone. The next booking
 * form reads this record and selects the same passengers again.
 */
export type ResearchPageData =
  // The gateway had accepted the order, but cancelled it later. The order page then offered other flights,
  // and the user has chosen one of them.
  | (FlightRouteInfo & { order: FlightOrderDetail; isResearch?: undefined })
  // The booking failed at once, or the user wants none of the offered flights: they search again.
  | {
      order: ReplacedBooking;
      isResearch: true;
      /**
       * When the user started to look for another flight because the chosen fare was gone, in milliseconds.
       * After an hour, the booking form ignores this record.
       */
      since: number;
      /**
       * When the user started the search that led to the failed booking. The next booking has the same time
       * if the user has only chosen another flight or date in the flight list. It then counts as the same
       * trip, and the same passengers are selected.
       */
      searchedAt?: number;
    };

/** The order to pay, and whether the pay page was opened by the booking form or by the order page. */
export interface FlightPayPageData {
  orderId: string;
  from: 'fill' | 'detail';
}

/** The data that the result page shows after a payment, a change, a refund or a check-in. */
export interface FlightOperationResult {
  /** After a change, the id of the new order. */
  orderId: string;
  success: boolean;
  operation: OrderOperation;
  /** A `PaymentResultStatus`, or "CHANGE_SUCCESS", "RETURN_SUCCESS", "CHECKIN_SUCCESS". */
  status?: string;
  transactionId?: string;
  /** Passenger names joined by "、". */
  appliedPassengers?: string;
}

export interface FlightReturnApplyRequest {
  orderId: string;
  returnReason?: string;
  ticketIds: string;
  refundMode?: RefundMode;
  withdrawFromPreDepositAccount?: false;
}

export interface ChangeSegment {
  bunkId: string;
  flightsId: string;
  flightId: string;
  ignoreOverrunCheckForRecommendPrice: boolean;
}

export interface FlightChangeBalanceQuery {
  orderId: string;
  ticketId: string;
  passengerType: string;
  segment: ChangeSegment;
}

/** The fees of a change for one passenger, in yuan. */
export interface FlightChangeBalance {
  ticketFee: number;
  changeTicketFee: number;
  serviceFee: number;
}

export interface FlightChangeApplyRequest {
  orderId: string;
  operateSource: string;
  changeReason: string;
  /** The change fee for one adult. */
  changeTicketFee: number;
  segment: ChangeSegment;
  ticketIds: string;
  insurances: { insuranceCount: number; insuranceProductCode: string }[];
  childChangeTicketFee?: number;
  infantChangeTicketFee?: number;
}

export interface RefundModeInfo {
  refundableModes?: RefundMode[];
}

export interface UnusedFlightOrderQuery {
  departureCityCode?: string;
  arrivalCityCode?: string;
  passengers: { docNo?: string; docType?: string; employeeId?: string; passengerName: string }[];
  routeType: TripType;
}
export interface UnusedFlightOrder {
  passengerName: string;
  departureDateTime: string;
  flightNo: string;
  orderId: string;
}

/** The check-in of one passenger on one route. */
export interface TicketNetCheckInStatus {
  passengerId: string;
  passengerName: string;
  ticketId: string;
  netCheckInStatus: string;
  canApplyNetCheckIn?: boolean;
  seatNo?: string;
  netCheckInFailedReason?: string;
  /** The seat preferences of the passenger's last check-in request, such as "靠窗,尽量前排". */
  seatRequirements?: string;
}
export interface NetCheckInTripStatus {
  airlineOk?: boolean;
  orderOk?: boolean;
  timeOk?: boolean;
  departureTimeOk?: boolean;
  passengerOk?: boolean;
  ticketNetCheckInStatus?: TicketNetCheckInStatus[];
}
export interface NetCheckInStatusResult {
  goingTripNetCheckInStatus?: NetCheckInTripStatus | null;
  returnTripNetCheckInStatus?: NetCheckInTripStatus | null;
}
export interface NetCheckInApplyRequest {
  orderId: string;
  ticketRequirements: { requirements: string[]; ticketId: string }[];
}

export interface ReimbursementApplyRequest {
  distribution: Partial<DeliveryAddress>;
  orderId: string;
  bizType: 'Flight';
  invoice?: OrderInvoice;
}

export interface PrepayValidateResult {
  /**
   * The result of the fare check. 0 or missing: confirmed; 1: still running; 5: flight changed; others: the
   * fare is no longer available.
   */
  status?: number;
  prepayValidateResult?: string;
}

export type AlternativeFlightList = FlightSearchAnswer;
