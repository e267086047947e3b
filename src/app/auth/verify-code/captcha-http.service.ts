import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';

const base = '/front/v1/account/captcha/';

/** Where the gateway draws the picture of a token. */
export const captchaImagePath = (captchaToken: string): string =>
  `${base}getImage?captchaToken=${encodeURIComponent(captchaToken)}`;

@Injectable({ providedIn: 'root' })
export class CaptchaHttpService {
  private readonly http = inject(ApiHttpClient);

  getCaptchaToken(params?: QueryParams, options?: RequestOptions): Observable<string> {
    return this.http.get(`${base}getToken`, params, options);
  }

  getCaptchaImage(captchaToken: string, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.get(captchaImagePath(captchaToken), params, options);
  }
}
