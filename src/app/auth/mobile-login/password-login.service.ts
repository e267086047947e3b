import { Injectable, inject } from '@angular/core';
import { Observable, switchMap, throwError } from 'rxjs';
import { environment } from '@app/core/config/environment';
import type { AccountLoginResult } from '@app/core/session/records';
import { AccountLoginHttpService } from '../account-login-http.service';
import { FrontLoginHttpService } from '../front-login-http.service';
import type { AccountLoginRequest, PasswordLoginStatus } from '../records';

/** The sign-in with a password, which the gateway may want to protect with a picture to be read. */
@Injectable()
export class PasswordLoginService {
  private readonly front = inject(FrontLoginHttpService);
  private readonly http = inject(AccountLoginHttpService);

  checkPasswordLoginStatus(mobile: string): Observable<PasswordLoginStatus> {
    return this.front.checkPasswordLoginStatus({ mobile, operateSource: environment.operateSource });
  }

  /** With `checkStatus` it fails with the `PasswordLoginStatus` itself when a captcha has to be solved first. */
  login(request: AccountLoginRequest, checkStatus: boolean): Observable<AccountLoginResult> {
    if (!checkStatus) return this.http.loginPassword(request);
    return this.checkPasswordLoginStatus(request.mobile).pipe(
      switchMap(status =>
        status.captchaInfo?.captchaNeeded ? throwError(() => status) : this.http.loginPassword(request),
      ),
    );
  }
}
