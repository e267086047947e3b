import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

export interface EmployeeRankBizTypes {
  /** The products that the employee's rank may book; absent (or empty text) when nothing is restricted. */
  bizTypes?: string[] | '';
}

const base = '/front/v1/corp/rankBizTypesManage/';

@Injectable({ providedIn: 'root' })
export class CorpRankBizTypesManageHttpService {
  private readonly http = inject(ApiHttpClient);

  getRankBizTypesForEmployee(): Observable<EmployeeRankBizTypes> {
    return this.http.post(`${base}getRankBizTypesForEmployee`);
  }
  getRankBizTypesByCorpId(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getRankBizTypesByCorpId`, body);
  }
  addRankBizTypesConfig(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}addRankBizTypesConfig`, body);
  }
  updateRankBizTypesConfig(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}updateRankBizTypesConfig`, body);
  }
  deleteRankBizTypesConfig(configId: string, body?: unknown): Observable<unknown> {
    return this.http.post(`${base}deleteRankBizTypesConfig?configId=${encodeURIComponent(configId)}`, body);
  }
}
