import { Injectable, inject } from '@angular/core';
import { AccountLoginHttpService } from '../account-login-http.service';
import { AccountRegisterHttpService } from '../account-register-http.service';

/** Sign-in and registration requests for users who open the app in WeChat. */
@Injectable({ providedIn: 'root' })
export class WechatLoginHttpService {
  private readonly login = inject(AccountLoginHttpService);
  private readonly register = inject(AccountRegisterHttpService);

  readonly loginWechat = this.login.loginWechat;

  // Not used by the app, but offered by the gateway:
  readonly loginPassword = this.login.loginPassword;
  readonly loginVerificationCode = this.login.loginVerificationCode;
  readonly registerVerificationCode = this.register.registerVerificationCode;
}
