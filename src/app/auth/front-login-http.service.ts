import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { PasswordLoginStatus, VerificationCodeResult } from './records';

const base = '/front/v1/account/login/';

/** What a sign-in needs to know beforehand. The sign-in itself is a call of `AccountLoginHttpService`. */
@Injectable({ providedIn: 'root' })
export class FrontLoginHttpService {
  private readonly http = inject(ApiHttpClient);

  checkMobileRegisterStatus(
    mobile: string,
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    const url = `${base}checkMobileRegisterStatus?mobile=${encodeURIComponent(mobile)}`;
    return this.http.post(url, body, params, options);
  }

  checkPasswordLoginStatus(
    body: { mobile: string; operateSource: string },
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<PasswordLoginStatus> {
    return this.http.post(`${base}checkPasswordLoginStatus`, body, params, options);
  }

  loginPassword(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}loginPassword`, body, params, options);
  }

  loginVerificationCode(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}loginVerificationCode`, body, params, options);
  }

  logout(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}logout`, body, params, options);
  }

  sendVerificationCode(
    body: { mobile: string },
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<VerificationCodeResult> {
    return this.http.post(`${base}sendVerificationCode`, body, params, options);
  }
}
