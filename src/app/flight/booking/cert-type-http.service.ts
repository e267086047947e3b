import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

@Injectable({ providedIn: 'root' })
export class CertTypeHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Loads the kinds of document with which fares from this source can be booked. */
  getCertTypesForBooking(priceSource: string): Observable<string[]> {
    return this.http.get('/v1/front/certType/getCertTypesForBooking', { priceSource });
  }
}
