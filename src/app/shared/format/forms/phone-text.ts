import { withoutBlanks } from './blanks';

/**
 * A phone number as people paste it: with blanks, hyphens, the country code, or the invisible marks that address books
 * put around it. Other texts only lose their blanks.
 */
export function cleanPhone(text: string): string {
  const plain = withoutBlanks(text);
  const mobile = /^(?:(?:\+|00)?86)?(1\d{10})$/.exec(plain.replace(/-/g, ''));
  return mobile?.[1] ?? plain;
}
