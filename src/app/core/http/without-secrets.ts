import { maskDocNo } from '../logging/mask-doc-no';

const secretNames =
  /password|^(cvv2?|cardNo|cardHolder(Id|Name)|verificationCode|verifyCode|validCode|smsCode|captcha(Code)?|authCode|\w*token)$/i;

/** Fields removed only from records of bank cards: a reader of the log could use the card with them. */
const cardFields = ['mobile', 'expiredDate'];

/** Copies a request body without its secrets, so that it may be written to a log. */
export function withoutSecrets(body: unknown, url: string): unknown {
  // The `code` of a sign-in call opens a session; elsewhere it is an ordinary field.
  const isSignIn = /login|wechatBinding/i.test(url);
  const clean = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(clean);
    if (typeof value !== 'object' || value === null || value instanceof Date) return value;
    const isCard = Object.keys(value).some(name => /^card(No|Id|Holder\w+)$/.test(name));
    const isSecret = (name: string) =>
      secretNames.test(name) || (isSignIn && name === 'code') || (isCard && cardFields.includes(name));
    const kept = Object.entries(value).filter(([name]) => !isSecret(name));
    return Object.fromEntries(
      kept.map(([name, item]) => [name, name === 'docNo' ? maskDocNo(String(item)) : clean(item)]),
    );
  };
  return clean(body);
}
