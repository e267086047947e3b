import type { AuthorizeStatus, BizType } from '@app/core/constants/api-enums';
import type { ValueOf } from '@app/core/constants/value-of';

export const ApprovalStatus = {
  WaitApproval: 'WaitApproval',
  Passed: 'Passed',
  Rejected: 'Rejected',
  Cancelled: 'Cancelled',
} as const;
export type ApprovalStatus = ValueOf<typeof ApprovalStatus>;

export interface ApprovalRoute {
  travelFrom: string;
  travelDestination: string;
  travelDateStart: string;
  travelDateEnd: string;
  transport?: string;
  allowedProductTypes?: string[];
  innerCityCodeOfTravelFrom?: string;
  innerCityCodeOfTravelDestination?: string;
}

export interface ApprovalHistoryEntry {
  status?: ApprovalStatus | null;
  auditEmployeeName?: string;
  toAuditEmployeeNames?: string;
  auditDate?: string;
}

/** The actions that the signed-in user may take on a travel approval. */
export interface ApprovalSheetOperation {
  canBeAudited?: boolean;
}

/** A travel approval, from the request to the decision. */
export interface ApprovalSheet {
  id: string;
  approvalNo: string;
  status: ApprovalStatus;
  employees?: { name: string }[];
  travellers?: { employeeId: string }[];
  travelReason?: string;
  routes?: ApprovalRoute[];
  // The gateway sends the following fields only with a single travel approval, not in lists.
  memo?: string;
  createTime?: string;
  approvalHis?: ApprovalHistoryEntry[];
  operation?: ApprovalSheetOperation;
}

export interface AuthorizeHistoryEntry {
  status?: AuthorizeStatus | null;
  submitEmployee?: { name: string };
  auditEmployee?: { name: string };
  toAuditEmployees?: { name: string }[];
  auditTime?: string;
}

export interface AuthorizeFlightSegment {
  departureCityName: string;
  arrivalCityName: string;
  airlineName: string;
  flightNo: string;
  planeType?: string;
  bunkPrice?: { bunkName?: string; discount?: number };
  departureAirportName?: string;
  departureTerminal?: string;
  departureDateTime: string;
  arrivalAirportName?: string;
  arrivalTerminal?: string;
  arrivalDateTime: string;
  stopInfo?: { airportCode?: string }[];
  displayBunkPrice?: {
    factBunkPrice?: number;
    airportFee?: number;
    oilFee?: number;
    insuranceFeePerTicket?: number;
    serviceFee?: number;
  };
}
export interface AuthorizeFlightBo {
  /** The flight of a one-way trip, or the outbound and the return flight. */
  segments?: AuthorizeFlightSegment[];
  ticketBo?: {
    feeInfo?: { paymentAmount?: number };
    overrunInfo?: {
      lowPriceWarningMsg?: string;
      preDaysWarningMsg?: string;
      discountOverrunWarningMsg?: string;
      departureTimeLimitWarningMsg?: string;
      preDaysReasonMsg?: string;
      departureTimeLimitReasonMsg?: string;
      lowPriceReasonText?: string;
      discountOverrunReasonText?: string;
    };
  };
  orderPlaceTime?: string;
}
export interface AuthorizeHotelBo {
  amount?: number;
  hotelName?: string;
  bookingTime?: string;
  checkInDate?: string;
  checkOutDate?: string;
  roomTypeName?: string;
  bedTypeName?: string;
  /** The number of nights. */
  days?: number;
  roomsCount?: number;
  guestName?: string;
  overPriceReasonText?: string;
  totalOverPrice?: number;
  cityLevelName?: string;
  dayMaxPrice?: number;
  employeeRankName?: string;
}

/** An authorisation, which an order needs if it violates the travel policy. */
export interface AuthorizeSheet {
  id: string;
  status: AuthorizeStatus;
  canAudit?: boolean;
  travellerName?: string;
  bigOrderNo?: string;
  travelDate?: string;
  orderDesc?: string;
  createTime?: string;
  bizType: BizType;
  orderId: string;
  flightBo?: AuthorizeFlightBo;
  hotelBo?: AuthorizeHotelBo;
  trainBo?: { overrunReasonText?: string; overrunWarningMsg?: string };
  authorizeHis?: AuthorizeHistoryEntry[];
}

interface Audit {
  auditPassed: boolean;
  /** The kind of app in which the user decides, such as "Ios" or "Android". */
  auditSource: string;
  opinion: string;
}
export interface ApprovalAuditRequest extends Audit {
  approvalId: string;
}
export interface AuthorizeAuditRequest extends Audit {
  authorizeSheetId: string;
}
export type AuditRequest = ApprovalAuditRequest | AuthorizeAuditRequest;

export interface ToAuditNumber {
  approvalToAuditNum: number;
  authorizeToAuditNum: number;
}

export interface SheetPage<T> {
  content?: T[];
  totalPage?: number;
}

export interface CreateApprovalRequest {
  travelReason: string;
  travelFrom: string;
  travelDestination: string;
  travelDateStart: string;
  travelDateEnd: string;
  transport: string;
  memo: string;
  employees: object[];
}

/** Stored on the device after a link login. */
export interface LinkLoginRecord {
  isLinkLogin: true;
  /**
   * The travel approval contained in the link with which the user signed in. Absent if the link contained
   * none.
   */
  approval?: Pick<ApprovalSheet, 'routes'>;
}
