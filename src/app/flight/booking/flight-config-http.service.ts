import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { ServiceFeeQuery } from '../shared/booking-records';

@Injectable({ providedIn: 'root' })
export class FlightConfigHttpService {
  /** For one passenger on one route, in yuan; sometimes sent as text. */
  readonly getFlightServiceFee = endpoint<number | string, ServiceFeeQuery>(
    '/front/v1/flight/getFlightServiceFee',
  );
  readonly getCorpFlightInsurances = endpoint('/front/v1/flight/getCorpFlightInsurances');
}
