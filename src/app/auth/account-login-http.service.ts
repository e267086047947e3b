import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { AccountLoginResult } from '@app/core/session/records';
import type { AccountLoginRequest, DingTalkLoginRequest, WechatLoginRequest } from './records';

const base = '/front/v1/account/tmc/';

@Injectable({ providedIn: 'root' })
export class AccountLoginHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Yields the employee token itself. */
  getLoginToken(
    body: DingTalkLoginRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<string> {
    return this.http.post(`${base}loginDing`, body, params, options);
  }

  loginPassword(
    body: AccountLoginRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<AccountLoginResult> {
    return this.http.post(`${base}loginPassword`, body, params, options);
  }

  loginVerificationCode(
    body: AccountLoginRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<AccountLoginResult> {
    return this.http.post(`${base}loginVerificationCode`, body, params, options);
  }

  loginWechat(
    body: WechatLoginRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<AccountLoginResult> {
    return this.http.post(`${base}loginWechat`, body, params, options);
  }
}
