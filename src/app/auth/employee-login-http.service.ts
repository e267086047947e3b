import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { ApprovalSheet } from '@app/approval/records';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';

const base = '/front/v1/employee/';

/** The travel application that a link login brings along. */
export interface EmployeeLoginInfo {
  approval?: ApprovalSheet;
}

/** The employee's session. */
@Injectable({ providedIn: 'root' })
export class EmployeeLoginHttpService {
  private readonly http = inject(ApiHttpClient);

  checkAuthentication(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}checkAuthentication`, body, params, options);
  }

  logout(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}logout`, body, params, options);
  }

  queryEmployeeLoginInfo(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<EmployeeLoginInfo> {
    return this.http.post(`${base}queryEmployeeLoginInfo`, body, params, options);
  }
}
