import { isIdentityCardNo } from '../src/app/shared/format/documents/document-numbers.ts';

/** Digits with the check character that makes them an identity number. */
export function identityNumber(digits: string): string {
  const number = [...'0123456789X'].map(check => digits + check).find(isIdentityCardNo);
  if (!number) throw new Error(`${digits} starts no identity number`);
  return number;
}
