import { maskDocNo } from '../logging/mask-doc-no';

const secretNames =
  /password|^(cvv2?|cardNo|cardHolderId|verificationCode|verifyCode|validCode|smsCode|captchaCode|authCode|\w*token)$/i;

/** A copy of a request body that may be written to a log. */
export function withoutSecrets(body: unknown, url: string): unknown {
  // The `code` of a sign-in call opens a session; elsewhere it is an ordinary field.
  const isSignIn = /login|wechatBinding/i.test(url);
  const clean = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(clean);
    if (typeof value !== 'object' || value === null || value instanceof Date) return value;
    const kept = Object.entries(value).filter(
      ([name]) => !secretNames.test(name) && !(isSignIn && name === 'code'),
    );
    return Object.fromEntries(
      kept.map(([name, item]) => [name, name === 'docNo' ? maskDocNo(String(item)) : clean(item)]),
    );
  };
  return clean(body);
}
