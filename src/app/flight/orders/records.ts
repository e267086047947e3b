/** Domestic flight orders; fields that are not listed pass through untouched. */

export type FlightOrderFlag = 'Normal' | 'Change' | 'Return';

export interface FlightFeeInfo {
  ticketFee: number;
  serviceFee: number;
  oilFee: number;
  airportFee: number;
  /**
   * The change and return fees are optional, unlike the four above. A sum needs a fallback for
   * them, since a number plus undefined gives NaN.
   */
  changeTicketFee?: number;
  returnTicketFee?: number;
}

export interface FlightOrderInsurance {
  insuranceProductCode: string;
  unitPrice: number;
}

export interface FlightOrderTicket {
  feeInfo: FlightFeeInfo;
  /**
   * May be undefined as well as empty, so a loop over it needs a guard.
   */
  insurance?: FlightOrderInsurance[];
}

export interface FlightOrderPassenger {
  passengerType: string;
  birthday?: string;
  flightOrderTicketBos: FlightOrderTicket[];
}

export interface FlightOrderDetail {
  orderFlag: FlightOrderFlag;
  passengers: FlightOrderPassenger[];
}
