import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';

/** Records carry personal values masked, each with a ciphertext that this service turns into the plain value. */
@Injectable({ providedIn: 'root' })
export class DesensitizationHttpService {
  private readonly http = inject(ApiHttpClient);

  decrypt(body: { ciphertext: string }, params?: QueryParams, options?: RequestOptions): Observable<string> {
    return this.http.post('/front/v1/desensitization/decrypt', body, params, options);
  }
}
