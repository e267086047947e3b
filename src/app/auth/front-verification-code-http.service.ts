import { Injectable } from '@angular/core';
import type { VerifyCodeScene } from '@app/core/constants/api-enums';
import { endpoint } from '@app/core/http/endpoint';
import type { VerificationCodeResult } from './records';

const base = '/front/v1/account/verificationCode/';

export interface SendCodeRequest {
  mobile: string;
  scene: VerifyCodeScene | 'CancelAccount';
}

/** SMS codes for everything except the sign-in. */
@Injectable({ providedIn: 'root' })
export class FrontVerificationCodeHttpService {
  /** Fails if the code is wrong. */
  readonly checkVerificationCode = endpoint<unknown, SendCodeRequest & { verificationCode: string }>(
    `${base}checkVerificationCode`,
  );
  readonly sendVerificationCode = endpoint<VerificationCodeResult, SendCodeRequest>(`${base}send`);
}
