import type { ValueOf } from '@app/core/constants/value-of';

export type { VerificationCodeResult } from './verification-code-result';

export const LoginScene = { Normal: 'Normal', Invitation: 'Invitation' } as const;
export type LoginScene = ValueOf<typeof LoginScene>;

/** The personal membership that a registration creates; the values are those of `CorpType`. */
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

/** Response to the check before a password sign-in. */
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
  /** One-time code from WeChat. */
  code: string;
  operateSource: 'WechatH5';
}

export interface DingTalkLoginRequest {
  dingCorpId: string;
  authCode: string;
  operateSource: 'Ding';
  appType: string;
}
