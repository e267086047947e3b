import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { PasswordLoginStatus, VerificationCodeResult } from './records';

const base = '/front/v1/account/login/';

/**
 * Checks the mobile number and sends the SMS code for the sign-in pages, which then sign in through
 * `AccountLoginHttpService`.
 */
@Injectable({ providedIn: 'root' })
export class FrontLoginHttpService {
  readonly checkPasswordLoginStatus = endpoint<
    PasswordLoginStatus,
    { mobile: string; operateSource: string }
  >(`${base}checkPasswordLoginStatus`);
  readonly sendVerificationCode = endpoint<VerificationCodeResult, { mobile: string }>(
    `${base}sendVerificationCode`,
  );

  // Not used by the app, but offered by the gateway:
  readonly checkMobileRegisterStatus = endpointWith(`${base}checkMobileRegisterStatus?mobile=`);
  readonly loginPassword = endpoint(`${base}loginPassword`);
  readonly loginVerificationCode = endpoint(`${base}loginVerificationCode`);
  readonly logout = endpoint(`${base}logout`);
}
