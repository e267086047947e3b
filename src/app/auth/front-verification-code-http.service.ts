import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { VerifyCodeScene } from '@app/core/constants/api-enums';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { VerificationCodeResult } from './records';

const base = '/front/v1/account/verificationCode/';

export interface SendCodeRequest {
  mobile: string;
  scene: VerifyCodeScene | 'CancelAccount';
}

/** SMS codes for everything but the sign-in. */
@Injectable({ providedIn: 'root' })
export class FrontVerificationCodeHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Fails when the code is wrong. */
  checkVerificationCode(
    body: SendCodeRequest & { verificationCode: string },
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    return this.http.post(`${base}checkVerificationCode`, body, params, options);
  }

  sendVerificationCode(
    body: SendCodeRequest,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<VerificationCodeResult> {
    return this.http.post(`${base}send`, body, params, options);
  }
}
