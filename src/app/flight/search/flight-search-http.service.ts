import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

@Injectable({ providedIn: 'root' })
export class FlightSearchHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Asks for a cabin as it stands now; the business codes 1, 2 and 3 tell of a changed price. */
  searchBunkDetail<Detail>(params: unknown): Observable<Detail> {
    return this.http.post<Detail>('/front/v1/flight/searchBunkDetail', params);
  }
}
