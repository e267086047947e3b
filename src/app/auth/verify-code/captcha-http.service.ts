import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import { endpointGet } from '@app/core/http/endpoint';

const base = '/front/v1/account/captcha/';

/** Address of the captcha picture for a captcha token. */
export const captchaImagePath = (captchaToken: string): string =>
  `${base}getImage?captchaToken=${encodeURIComponent(captchaToken)}`;

@Injectable({ providedIn: 'root' })
export class CaptchaHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly getCaptchaToken = endpointGet<string>(`${base}getToken`);

  // Not used by the app, but offered by the gateway:
  getCaptchaImage(captchaToken: string, ...extras: RequestExtras): Observable<unknown> {
    return this.http.get(captchaImagePath(captchaToken), ...extras);
  }
}
