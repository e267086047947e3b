import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import type { EmployeeBookingConfig } from '@app/core/session/records';
import type { CorpBookingSetting } from './records';

const base = '/front/v1/policy/travelPolicy/';

/** What the organisation and the employee may do when they book. */
@Injectable({ providedIn: 'root' })
export class PolicyExecuteQueryHttpService {
  private readonly http = inject(ApiHttpClient);

  getCorpBookingSetting(bizType: BizType, ...extras: RequestExtras): Observable<CorpBookingSetting> {
    return this.http.post(
      `${base}getCorpBookingSetting?bizType=${encodeURIComponent(bizType)}`,
      undefined,
      ...extras,
    );
  }
  getEmployeeBookingConfig(...extras: RequestExtras): Observable<EmployeeBookingConfig> {
    return this.http.post(`${base}getEmployeeBookingConfig`, undefined, ...extras);
  }
  getCorpEmployeeManageSetting(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}getCorpEmployeeManageSetting`, body, ...extras);
  }
}
