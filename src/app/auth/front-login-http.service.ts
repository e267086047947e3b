import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { PasswordLoginStatus, VerificationCodeResult } from './records';

const base = '/front/v1/account/login/';

/**
 * Checks the mobile number and sends the SMS code for the sign-in pages. The app doesn't use the login
 * requests of this service, but those of `AccountLoginHttpService`.
 */
@Injectable({ providedIn: 'root' })
export class FrontLoginHttpService {
  readonly checkMobileRegisterStatus = endpointWith(`${base}checkMobileRegisterStatus?mobile=`);
  readonly checkPasswordLoginStatus = endpoint<
    PasswordLoginStatus,
    { mobile: string; operateSource: string }
  >(`${base}checkPasswordLoginStatus`);
  readonly loginPassword = endpoint(`${base}loginPassword`);
  readonly loginVerificationCode = endpoint(`${base}loginVerificationCode`);
  readonly logout = endpoint(`${base}logout`);
  readonly sendVerificationCode = endpoint<VerificationCodeResult, { mobile: string }>(
    `${base}sendVerificationCode`,
  );
}
