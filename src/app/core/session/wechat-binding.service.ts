import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '../http/api-http-client';

export interface WechatBindingRequest {
  appId: string;
  code: string;
  coverOldBinding: boolean;
}

export type WechatBindingResult =
  | 'Success'
  | 'FailDueToAccountAlreadyBound'
  | 'FailDueToWechatAccountAlreadyBound'
  | 'SuccessWithPreviousBindingCovered';

const base = '/front/v1/account/wechatBinding/';

@Injectable({ providedIn: 'root' })
export class WechatBindingService {
  private readonly http = inject(ApiHttpClient);

  bind(request: WechatBindingRequest): Observable<{ result: WechatBindingResult }> {
    return this.http.post(`${base}bind`, request);
  }

  getWechatUserInfo(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getWechatUserInfo`, body);
  }
}
