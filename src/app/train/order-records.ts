import type { OrderContactInfo } from '@app/flight/shared/order-records';

/** Train orders; fields that are not listed pass through untouched. */

export interface TrainOrderPassenger {
  passengerName: string;
  docType?: string;
  docNo?: string;
  birthday?: string;
  gender?: string;
  mobile?: string;
  belongedDeptName?: string;
  projectName?: string;
  approvalStatus?: string;
  approvalNo?: string;
}

export interface TrainOrderRoute {
  trainCode: string;
  departureStationName: string;
  departureStationCode: string;
  arrivalStationName: string;
  arrivalStationCode: string;
  departureDateTime: string;
  arrivalDateTime: string;
}

export interface TrainOrder {
  bigOrderNo?: string;
  paymentAmount?: number;
  ticketNo?: string;
  ticketGate?: string;
  bookingDateTime?: string;
  contactInfo?: OrderContactInfo;
  route: TrainOrderRoute;
  passengers?: TrainOrderPassenger[];
}
