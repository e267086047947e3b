import { plainNumber } from './half-width';

/**
 * Removes blanks, hyphens, brackets, invisible characters, the country code +86 and a label such as "手机："
 * from a Chinese mobile number, as users paste them. From other texts, removes only blanks and invisible
 * characters.
 */
export function cleanPhone(text: string): string {
  const plain = plainNumber(text);
  const mobile = /^[^\d+]*(?:(?:\+|00)?86)?(1\d{10})$/.exec(plain.replace(/[-()]/g, ''));
  return mobile?.[1] ?? plain;
}
