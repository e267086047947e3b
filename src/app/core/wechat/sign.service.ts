import { Injectable } from '@angular/core';
import { endpoint } from '../http/endpoint';

@Injectable({ providedIn: 'root' })
export class SignService {
  /** Signs a page address for WeChat's SDK. The response holds settings for its `config`. */
  readonly sign = endpoint<Record<string, unknown>, { url: string; appId: string }>(
    '/wechat-service/v1/outer/sign',
  );
}
