import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';

export interface EmployeeRankBizTypes {
  /** The products that the employee's rank may book; absent (or empty text) when nothing is restricted. */
  bizTypes?: string[] | '';
}

const base = '/front/v1/corp/rankBizTypesManage/';

@Injectable({ providedIn: 'root' })
export class CorpRankBizTypesManageHttpService {
  private readonly http = inject(ApiHttpClient);

  getRankBizTypesForEmployee(...extras: RequestExtras): Observable<EmployeeRankBizTypes> {
    return this.http.post(`${base}getRankBizTypesForEmployee`, undefined, ...extras);
  }
  getRankBizTypesByCorpId(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}getRankBizTypesByCorpId`, body, ...extras);
  }
  addRankBizTypesConfig(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}addRankBizTypesConfig`, body, ...extras);
  }
  updateRankBizTypesConfig(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}updateRankBizTypesConfig`, body, ...extras);
  }
  deleteRankBizTypesConfig(configId: string, body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(
      `${base}deleteRankBizTypesConfig?configId=${encodeURIComponent(configId)}`,
      body,
      ...extras,
    );
  }
}
