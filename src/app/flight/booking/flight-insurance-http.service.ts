import { Injectable } from '@angular/core';
import { endpoint, endpointGet, endpointWith } from '@app/core/http/endpoint';
import type { FlightInsuranceInfo } from '../shared/booking-records';

const base = '/front/v1/flightInsurance/';

@Injectable({ providedIn: 'root' })
export class FlightInsuranceHttpService {
  /** The parameter is the travel type: business and private trips have different insurances. */
  readonly queryFlightInsurances = endpointWith<FlightInsuranceInfo | null>(
    base + 'queryFlightInsurances?travelType=',
  );

  // Not used by the app, but offered by the gateway:
  readonly addInsuranceSheet = endpoint(base + 'addInsuranceSheet');
  readonly getFlightInsuranceCodeOnPrivate = endpointGet(base + 'getFlightInsuranceCodeOnPrivate');
  readonly getOrderInsuranceOperateInfo = endpointWith(base + 'getOrderInsuranceOperateInfo?orderId=');
  readonly modifyOrderInsurance = endpoint(base + 'modifyOrderInsurance');
  readonly queryInsuranceSheetDetail = endpointWith(base + 'queryInsuranceSheetDetail?sheetId=');
  readonly returnInsuranceApply = endpoint(base + 'returnInsuranceApply');
}
