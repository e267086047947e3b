import { halfWidth, plainNumber } from './half-width';

const codes = [/码\D{0,9}(\d{6})(?!\d)/, /(?:^|\D)(\d{6})(?!\d)/];

/** Finds the six-digit code in a pasted text message. If there is none, returns the text without blanks. */
export function codeIn(text: string): string {
  const found = codes.map(code => code.exec(halfWidth(text))?.[1]).find(Boolean);
  // Keyboards insert a suggested code behind an earlier one that is still in the field.
  return found ?? plainNumber(text).replace(/^\d{6}(?=\d{6}$)/, '');
}
