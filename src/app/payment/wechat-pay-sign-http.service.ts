import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';

@Injectable({ providedIn: 'root' })
export class WechatPaySignHttpService {
  /** Signs a WeChat payment on the gateway, because the app doesn't contain WeChat's key. */
  readonly wechatSign = endpointWith<string, object>('/front/v1/pay/wechat/sign?merchantId=');
}
