import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';
import type { FlightInsuranceInfo } from './booking-records';

@Injectable({ providedIn: 'root' })
export class FlightInsuranceHttpService {
  /** Takes the travel type: each has an offer of its own. */
  readonly queryFlightInsurances = endpointWith<FlightInsuranceInfo | null>(
    '/front/v1/flightInsurance/queryFlightInsurances?travelType=',
  );
}
