import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { ClusteredTravelPolicy, HotelPolicyConfig, ProductTravelPolicy } from './records';

const base = '/front/v1/policy/travelPolicy/';

/** Policies as they are shown, and the switches for approval and authorisation. */
@Injectable({ providedIn: 'root' })
export class PolicyDisplayHttpService {
  private readonly http = inject(ApiHttpClient);

  getClusteredPolicy(body: object = {}): Observable<ClusteredTravelPolicy> {
    return this.http.post(`${base}getClusteredPolicy`, body);
  }
  getDomesticFlightPolicy(body: object = {}): Observable<ProductTravelPolicy> {
    return this.http.post(`${base}getDomesticFlightPolicy`, body);
  }
  getDomesticHotelPolicy(body: object = {}): Observable<ProductTravelPolicy<HotelPolicyConfig>> {
    return this.http.post(`${base}getDomesticHotelPolicy`, body);
  }
  getDomesticTrainPolicy(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getDomesticTrainPolicy`, body);
  }
  getInternationalFlightPolicy(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getInternationalFlightPolicy`, body);
  }
  getInternationalHotelPolicy(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getInternationalHotelPolicy`, body);
  }
  getProjectApprovalProcess(projectId: string, body?: unknown): Observable<unknown> {
    return this.http.post(
      `${base}getProjectApprovalProcess?projectId=${encodeURIComponent(projectId)}`,
      body,
    );
  }
}
