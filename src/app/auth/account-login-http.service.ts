/*
 * Defines the sign-in requests by password, verification code, WeChat and DingTalk as endpoint
 * fields with a common path prefix.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { AccountLoginResult } from '@app/core/session/records';
import type { AccountLoginRequest, DingTalkLoginRequest, WechatLoginRequest } from './records';

/**
 * Ends with a slash because the request names are appended directly.
 */
const base = '/front/v1/account/tmc/';

@Injectable({ providedIn: 'root' })
export class AccountLoginHttpService {
  /** Signs in with DingTalk. The response is just the employee token. */
  readonly getLoginToken = endpoint<string, DingTalkLoginRequest>(`${base}loginDing`);
  /**
   * Unlike getLoginToken, this yields a whole AccountLoginResult.
   */
  readonly loginPassword = endpoint<AccountLoginResult, AccountLoginRequest>(`${base}loginPassword`);
  readonly loginVerificationCode = endpoint<AccountLoginResult, AccountLoginRequest>(
    `${base}loginVerificationCode`,
  );
  readonly loginWechat = endpoint<AccountLoginResult, WechatLoginRequest>(`${base}loginWechat`);
}
