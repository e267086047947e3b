import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import type { ClusteredTravelPolicy, HotelPolicyConfig, ProductTravelPolicy } from './records';

const base = '/front/v1/policy/travelPolicy/';

/** Policies as they are shown, and the switches for approval and authorisation. */
@Injectable({ providedIn: 'root' })
export class PolicyDisplayHttpService {
  private readonly http = inject(ApiHttpClient);

  getClusteredPolicy(body: object = {}, ...extras: RequestExtras): Observable<ClusteredTravelPolicy> {
    return this.http.post(`${base}getClusteredPolicy`, body, ...extras);
  }
  getDomesticFlightPolicy(body: object = {}, ...extras: RequestExtras): Observable<ProductTravelPolicy> {
    return this.http.post(`${base}getDomesticFlightPolicy`, body, ...extras);
  }
  getDomesticHotelPolicy(
    body: object = {},
    ...extras: RequestExtras
  ): Observable<ProductTravelPolicy<HotelPolicyConfig>> {
    return this.http.post(`${base}getDomesticHotelPolicy`, body, ...extras);
  }
  getDomesticTrainPolicy(
    body: object = {},
    ...extras: RequestExtras
  ): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getDomesticTrainPolicy`, body, ...extras);
  }
  getInternationalFlightPolicy(
    body: object = {},
    ...extras: RequestExtras
  ): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getInternationalFlightPolicy`, body, ...extras);
  }
  getInternationalHotelPolicy(
    body: object = {},
    ...extras: RequestExtras
  ): Observable<ProductTravelPolicy<unknown>> {
    return this.http.post(`${base}getInternationalHotelPolicy`, body, ...extras);
  }
  getProjectApprovalProcess(
    projectId: string,
    body?: unknown,
    ...extras: RequestExtras
  ): Observable<unknown> {
    return this.http.post(
      `${base}getProjectApprovalProcess?projectId=${encodeURIComponent(projectId)}`,
      body,
      ...extras,
    );
  }
}
