import { isIdentityCardNo } from '../src/app/shared/format/documents/document-numbers.ts';

/** Adds the check character that makes these digits a valid identity number. */
export function identityNumber(digits: string): string {
  const number = [...'0123456789X'].map(check => digits + check).find(isIdentityCardNo);
  if (!number) throw new Error(`${digits} starts no identity number`);
  return number;
}
