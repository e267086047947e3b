/*
 * Declares two server calls under one path for WeChat binding, with the request and answer types
 * that `WechatBinder` uses.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '../http/endpoint';

export interface WechatBindingRequest {
  appId: string;
  code: string;
  /**
   * Sent as `true` after `FailDueToAccountAlreadyBound`, once the user agrees.
   */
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
  readonly bind = endpoint<{ result: WechatBindingResult }, WechatBindingRequest>(`${base}bind`);
  readonly getWechatUserInfo = endpoint(`${base}getWechatUserInfo`);
}
