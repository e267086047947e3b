import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { PasswordLoginStatus, VerificationCodeResult } from './records';

const base = '/front/v1/account/login/';

/**
 * Requests before a sign-in: they check the mobile number or send an SMS code. `AccountLoginHttpService`
 * signs in.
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
