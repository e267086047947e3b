import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { ServiceFeeQuery } from '../shared/booking-records';

@Injectable({ providedIn: 'root' })
export class FlightConfigHttpService {
  /** The service fee for one passenger on one route, in yuan. The gateway sometimes sends it as text. */
  readonly getFlightServiceFee = endpoint<number | string, ServiceFeeQuery>(
    '/front/v1/flight/getFlightServiceFee',
  );

  // Not used by the app, but offered by the gateway:
  readonly getCorpFlightInsurances = endpoint('/front/v1/flight/getCorpFlightInsurances');
}
