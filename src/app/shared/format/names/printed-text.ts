import { withoutBlanks } from '../forms/blanks';

/** The number of a document as it is printed; phones offer small letters for it. */
export const printedNumber = (text: string): string => withoutBlanks(text).toUpperCase();

const startsChinese = (text: string): boolean => /^\s*\p{Script=Han}/u.test(text);

/** The dot of "古丽·阿卜杜", and those that keyboards offer in its place. */
const dots = /[·•・･‧∙⋅]/g;

/**
 * Staff lists set short names wide: "李　明". A rare character may stand in small letters: "陈yan". The railways compare
 * names with the ID card, which has but one kind of dot.
 */
export const closedName = (text: string): string =>
  (startsChinese(text) ? withoutBlanks(text) : text).replace(dots, '·');

/** A name as documents print it; an English one keeps the blanks between its words. */
export const printedName = (text: string): string =>
  startsChinese(text) ? closedName(text) : text.toUpperCase();

/** Documents print the dot, flight tickets leave it out. */
export const withoutDots = (text: string): string => text.replace(dots, '');
