import type { OrderContactInfo } from '@app/flight/shared/order-records';

/** Domestic hotel orders; fields that are not listed pass through untouched. */

export interface HotelOrderGuest {
  guestName: string;
  docType?: string;
  /** Masked; the ciphertext reveals it. */
  docNo?: string;
  docNoCiphertext?: string;
  birthday?: string;
  gender?: string;
  mobile?: string;
  mobileCiphertext?: string;
  /** "Personally" for a guest who pays. */
  payMode?: string;
  belongedDeptName?: string;
  projectName?: string;
  approvalInfo?: { approvalStatus?: string; approvalNo?: string };
}

export interface HotelOrder {
  contactInfo?: OrderContactInfo;
  /** Until when the hotel keeps the room on the first day. */
  latestArrivalTime?: string;
  customizeFieldName?: string;
  customizeData?: string;
  bookingTime?: string;
  bookingDateTime?: string;
  guests?: HotelOrderGuest[];
}
