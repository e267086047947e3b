import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '../http/api-http-client';

@Injectable({ providedIn: 'root' })
export class SignService {
  private readonly http = inject(ApiHttpClient);

  /** Signs a page address for WeChat's script, which reads the answer's fields. */
  sign(body: { url: string; appId: string }): Observable<Record<string, unknown>> {
    return this.http.post('/wechat-service/v1/outer/sign', body);
  }
}
