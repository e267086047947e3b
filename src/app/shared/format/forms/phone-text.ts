import { withoutBlanks } from './blanks';

/**
 * Cleans a phone number that the user pasted with blanks, hyphens, the country code, or the invisible marks
 * of address books. Other texts only lose their blanks.
 */
export function cleanPhone(text: string): string {
  const plain = withoutBlanks(text);
  const mobile = /^(?:(?:\+|00)?86)?(1\d{10})$/.exec(plain.replace(/-/g, ''));
  return mobile?.[1] ?? plain;
}
