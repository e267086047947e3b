import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { AccountLoginResult } from '@app/core/session/records';
import type { RegisterRequest, RegisterScene } from './records';

const base = '/front/v1/account/tmc/';

@Injectable({ providedIn: 'root' })
export class AccountRegisterHttpService {
  private readonly http = inject(ApiHttpClient);

  bindingSkEmployeeForAccount(
    accountToken: string,
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    const url = `${base}bindingSkEmployeeForAccount?accountToken=${encodeURIComponent(accountToken)}`;
    return this.http.post(url, body, params, options);
  }

  /** Gives the signed-in account a personal membership. */
  registerRole(
    body: { registerScene: RegisterScene },
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<{ employeeToken: string }> {
    return this.http.post(`${base}registerRole`, body, params, options);
  }

  registerVerificationCode(
    body: RegisterRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<AccountLoginResult> {
    return this.http.post(`${base}registerVerificationCode`, body, params, options);
  }

  registerWechatMiniProgram(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    return this.http.post(`${base}registerWechatMiniProgram`, body, params, options);
  }
}
