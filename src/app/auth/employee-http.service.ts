import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { LoginUser } from '@app/core/session/records';

const base = '/front/v1/employee/';

/** The employee's own record. */
@Injectable({ providedIn: 'root' })
export class EmployeeHttpService {
  private readonly http = inject(ApiHttpClient);

  getEmployeeInfo(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<LoginUser> {
    return this.http.post(`${base}getEmployeeInfo`, body, params, options);
  }

  getFutureRoute(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}getFutureRoute`, body, params, options);
  }

  getMenuResources(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}getMenuResources`, body, params, options);
  }

  updateEmployeeBySelf(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}updateEmployeeBySelf`, body, params, options);
  }

  updateEmployeeDocBySelf(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    return this.http.post(`${base}updateEmployeeDocBySelf`, body, params, options);
  }

  updateSKEmployeeBySelf(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    return this.http.post(`${base}updateSKEmployeeBaseInfo`, body, params, options);
  }
}
