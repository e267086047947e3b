import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '../http/api-http-client';
import type { CorpServiceNumbers, ServerTime, UpdateOperation } from './records';

const base = '/front/v1/common/';

@Injectable({ providedIn: 'root' })
export class CommonHttpService {
  private readonly http = inject(ApiHttpClient);

  commonInfoByCorpType(corpType: string, body?: unknown): Observable<unknown> {
    return this.http.post(`${base}commonInfoByCorpType?corpType=${encodeURIComponent(corpType)}`, body);
  }
  getCommonInfo(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getAppCommonInfo`, body);
  }
  getAppHotUpdateInfo(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getAppHotUpdateInfo`, body);
  }
  getAppUpdateInfo(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getAppUpdateInfo`, body);
  }
  getAppUpdateOperation(body: { version: string }): Observable<UpdateOperation> {
    return this.http.post(`${base}getAppUpdateOperation`, body);
  }
  getBaiduMapInitScript(body?: unknown): Observable<string> {
    return this.http.post(`${base}getBaiduMapInitScript`, body);
  }
  getCommonInfoAllCorpType(body?: unknown): Observable<CorpServiceNumbers> {
    return this.http.post(`${base}getCommonInfoAllCorpType`, body);
  }
  getServerDateTime(body?: unknown): Observable<ServerTime> {
    return this.http.post(`${base}getServerDateTime`, body);
  }
  getWebDomainInfo(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getWebDomainInfo`, body);
  }
}
