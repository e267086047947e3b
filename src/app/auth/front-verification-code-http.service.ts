import { Injectable } from '@angular/core';
import type { VerifyCodeScene } from '@app/core/constants/api-enums';
import { endpoint } from '@app/core/http/endpoint';
import type { VerificationCodeResult } from './records';

const base = '/front/v1/account/verificationCode/';

export interface SendCodeRequest {
  mobile: string;
  scene: VerifyCodeScene | 'CancelAccount';
}

/** Sends and checks SMS codes, except for the sign-in, which uses `FrontLoginHttpService`. */
@Injectable({ providedIn: 'root' })
export class FrontVerificationCodeHttpService {
  /** Checks an SMS code. The request fails if the code is wrong. */
  readonly checkVerificationCode = endpoint<unknown, SendCodeRequest & { verificationCode: string }>(
    `${base}checkVerificationCode`,
  );
  readonly sendVerificationCode = endpoint<VerificationCodeResult, SendCodeRequest>(`${base}send`);
}
