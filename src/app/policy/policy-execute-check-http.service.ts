import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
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

  batchCheckDomesticFlightTraveller(
    body: FlightCheckRequest,
    ...extras: RequestExtras
  ): Observable<FlightTravellerPolicyCheck[]> {
    return this.http.post(`${base}batchCheckDomesticFlightTraveller`, body, ...extras);
  }
  batchCheckTrainTravellerPolicy(
    body: TrainCheckRequest,
    ...extras: RequestExtras
  ): Observable<TrainTravellerPolicyCheck> {
    return this.http.post(`${base}batchCheckTrainTravellerPolicy`, body, ...extras);
  }
  checkDomesticHotelTraveller(
    body: HotelCheckRequest,
    ...extras: RequestExtras
  ): Observable<HotelTravellerPolicyCheck> {
    return this.http.post(`${base}checkDomesticHotelTraveller`, body, ...extras);
  }
  checkDomesticFlightTraveller(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}checkDomesticFlightTraveller`, body, ...extras);
  }
  checkIsSameFlightPolicyConfigs(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}checkIsSameFlightPolicyConfigs`, body, ...extras);
  }
}
