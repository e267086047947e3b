import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';

@Injectable({ providedIn: 'root' })
export class WechatPaySignHttpService {
  /** The gateway signs every payment: the app holds no key of WeChat. */
  readonly wechatSign = endpointWith<string, object>('/front/v1/pay/wechat/sign?merchantId=');
}
