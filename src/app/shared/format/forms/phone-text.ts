import { withoutBlanks } from './blanks';

/**
 * Removes blanks, hyphens, invisible characters and the country code +86 from a Chinese mobile number, as
 * users paste them. From other texts, removes only blanks and invisible characters.
 */
export function cleanPhone(text: string): string {
  const plain = withoutBlanks(text);
  const mobile = /^(?:(?:\+|00)?86)?(1\d{10})$/.exec(plain.replace(/-/g, ''));
  return mobile?.[1] ?? plain;
}
