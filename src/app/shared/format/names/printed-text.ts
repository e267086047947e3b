import { withoutBlanks } from '../forms/blanks';

/** A document number as printed: capital letters and no blanks. Phones suggest small letters. */
export const printedNumber = (text: string): string => withoutBlanks(text).toUpperCase();

const startsChinese = (text: string): boolean => /^\s*\p{Script=Han}/u.test(text);

/** The dot in "古丽·阿卜杜", and the similar characters that keyboards offer. */
const dots = /[·•・･‧∙⋅]/g;

/**
 * Removes blanks from a Chinese name and unifies its dots, since the railways compare it with the ID card.
 * Staff lists write "李　明" to align short names. A rare character may be in letters: "陈yan".
 */
export const closedName = (text: string): string =>
  (startsChinese(text) ? withoutBlanks(text) : text).replace(dots, '·');

/** A name as documents print it: Chinese without blanks, English in capitals with blanks between words. */
export const printedName = (text: string): string =>
  startsChinese(text) ? closedName(text) : text.toUpperCase();

/** Flight tickets leave out the dot of a name, which documents print. */
export const withoutDots = (text: string): string => text.replace(dots, '');
