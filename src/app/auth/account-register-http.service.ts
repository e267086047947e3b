import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AccountLoginResult } from '@app/core/session/records';
import type { RegisterRequest, RegisterScene } from './records';

const base = '/front/v1/account/tmc/';

@Injectable({ providedIn: 'root' })
export class AccountRegisterHttpService {
  /** Creates a personal membership for the signed-in account. */
  readonly registerRole = endpoint<{ employeeToken: string }, { registerScene: RegisterScene }>(
    `${base}registerRole`,
  );
  readonly registerVerificationCode = endpoint<AccountLoginResult, RegisterRequest>(
    `${base}registerVerificationCode`,
  );

  // Not used by the app, but offered by the gateway:
  readonly bindingSkEmployeeForAccount = endpointWith(`${base}bindingSkEmployeeForAccount?accountToken=`);
  readonly registerWechatMiniProgram = endpoint(`${base}registerWechatMiniProgram`);
}
