import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

@Injectable({ providedIn: 'root' })
export class CertTypeHttpService {
  private readonly http = inject(ApiHttpClient);

  /**
   * Loads the kinds of document that a booking accepts. `priceSource` is the system from which the fare
   * comes, such as "IBEPLUS".
   */
  getCertTypesForBooking(priceSource: string): Observable<string[]> {
    return this.http.get('/v1/front/certType/getCertTypesForBooking', { priceSource });
  }
}
