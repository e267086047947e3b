import { Injectable, inject } from '@angular/core';
import { Observable, switchMap, throwError } from 'rxjs';
import { environment } from '@app/core/config/environment';
import type { AccountLoginResult } from '@app/core/session/records';
import { AccountLoginHttpService } from '../account-login-http.service';
import { FrontLoginHttpService } from '../front-login-http.service';
import type { AccountLoginRequest, PasswordLoginStatus } from '../records';

/** Signs in with a password. The gateway may require a captcha first. */
@Injectable()
export class PasswordLoginService {
  private readonly front = inject(FrontLoginHttpService);
  private readonly http = inject(AccountLoginHttpService);

  checkPasswordLoginStatus(mobile: string): Observable<PasswordLoginStatus> {
    return this.front.checkPasswordLoginStatus({ mobile, operateSource: environment.operateSource });
  }

  /**
   * Sends the sign-in request. If `checkStatus` is true, first checks whether the user must solve a
   * captcha. If so, sends no sign-in request and throws the `PasswordLoginStatus`, which contains the
   * captcha.
   */
  login(request: AccountLoginRequest, checkStatus: boolean): Observable<AccountLoginResult> {
    if (!checkStatus) return this.http.loginPassword(request);
    return this.checkPasswordLoginStatus(request.mobile).pipe(
      switchMap(status =>
        status.captchaInfo?.captchaNeeded ? throwError(() => status) : this.http.loginPassword(request),
      ),
    );
  }
}
