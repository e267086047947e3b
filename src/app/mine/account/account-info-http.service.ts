import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { AccountBasicInfo } from '@app/core/session/records';

const base = '/front/v1/account/accountInfo/';

@Injectable({ providedIn: 'root' })
export class AccountInfoHttpService {
  private readonly http = inject(ApiHttpClient);

  getAccountBasicInfo(params?: QueryParams, options?: RequestOptions): Observable<AccountBasicInfo> {
    return this.http.get(`${base}getBasicInfo`, params, options);
  }

  modifyMobile(body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}modifyMobile`, body, params, options);
  }
}
