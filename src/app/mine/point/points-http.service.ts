import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';

export interface PointsAccountDetail {
  /** What the user can spend. */
  pointsAmount?: number;
}

@Injectable({ providedIn: 'root' })
export class PointsHttpService {
  private readonly http = inject(ApiHttpClient);

  getPointsAccountDetail(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<PointsAccountDetail> {
    return this.http.post('/front/v1/points/getPointsAccountDetail', body, params, options);
  }
}
