import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type {
  FlightCheckRequest,
  FlightTravellerPolicyCheck,
  HotelCheckRequest,
  HotelTravellerPolicyCheck,
  TrainCheckRequest,
  TrainTravellerPolicyCheck,
} from './records';

const base = '/front/v1/policy/travelPolicy/';

/** The server's verdict on travellers before an order is placed. */
@Injectable({ providedIn: 'root' })
export class PolicyExecuteCheckHttpService {
  private readonly http = inject(ApiHttpClient);

  batchCheckDomesticFlightTraveller(body: FlightCheckRequest): Observable<FlightTravellerPolicyCheck[]> {
    return this.http.post(`${base}batchCheckDomesticFlightTraveller`, body);
  }
  batchCheckTrainTravellerPolicy(body: TrainCheckRequest): Observable<TrainTravellerPolicyCheck> {
    return this.http.post(`${base}batchCheckTrainTravellerPolicy`, body);
  }
  checkDomesticHotelTraveller(body: HotelCheckRequest): Observable<HotelTravellerPolicyCheck> {
    return this.http.post(`${base}checkDomesticHotelTraveller`, body);
  }
  checkDomesticFlightTraveller(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}checkDomesticFlightTraveller`, body);
  }
  checkIsSameFlightPolicyConfigs(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}checkIsSameFlightPolicyConfigs`, body);
  }
}
