import { withoutBlanks } from './blanks';

const codes = [/码\D{0,9}(\d{6})(?!\d)/, /(?:^|\D)(\d{6})(?!\d)/];

/** The six digits of a code, also from a pasted message. Other texts lose only their blanks. */
export function codeIn(text: string): string {
  const found = codes.map(code => code.exec(text)?.[1]).find(Boolean);
  return found ?? withoutBlanks(text);
}
