import { Injectable } from '@angular/core';
import { endpoint } from '../http/endpoint';

@Injectable({ providedIn: 'root' })
export class SignService {
  /**
   * Requests the signature that a page needs to use functions of WeChat, such as sharing. The response is
   * passed to the method `config` of WeChat's SDK.
   */
  readonly sign = endpoint<Record<string, unknown>, { url: string; appId: string }>(
    '/wechat-service/v1/outer/sign',
  );
}
