import type { ValueOf } from '@app/core/constants/value-of';

export type { VerificationCodeResult } from './verification-code-result';

export const LoginScene = { Normal: 'Normal', Invitation: 'Invitation' } as const;
export type LoginScene = ValueOf<typeof LoginScene>;

/** Kinds of personal membership that a user can register. The values are those of `CorpType`. */
export const RegisterScene = { SK: 'SK', GovernmentSK: 'GovernmentSK' } as const;
export type RegisterScene = ValueOf<typeof RegisterScene>;

export interface AccountLoginRequest {
  mobile: string;
  password?: string;
  verificationCode?: string;
  operateSource: string;
  loginScene: LoginScene;
  /** Token of the invitation link that the user has opened. */
  invitationCode?: string;
  captchaCode?: string;
  captchaToken?: string;
}

/** Whether a mobile number has an account, and whether its sign-in with a password needs a captcha. */
export interface PasswordLoginStatus {
  accountRegistered: boolean;
  captchaInfo: { captchaNeeded: boolean; captchaToken: string };
}

export interface RegisterRequest {
  mobile: string;
  verificationCode: string;
  operateSource: string;
  registerScene: RegisterScene;
}

export interface WechatLoginRequest {
  appId: string;
  /** One-time code with which WeChat identifies the user. */
  code: string;
  operateSource: 'WechatH5';
}

export interface DingTalkLoginRequest {
  dingCorpId: string;
  authCode: string;
  operateSource: 'Ding';
  appType: string;
}
