import { withoutBlanks } from '../forms/blanks';

/** The number of a document as it is printed; phones offer small letters for it. */
export const printedNumber = (text: string): string => withoutBlanks(text).toUpperCase();

const startsChinese = (text: string): boolean => /^\s*\p{Script=Han}/u.test(text);

/** Staff lists set short names wide: "李　明". A rare character may stand in small letters: "陈yan". */
export const closedName = (text: string): string => (startsChinese(text) ? withoutBlanks(text) : text);

/** A name as documents print it; an English one keeps the blanks between its words. */
export const printedName = (text: string): string =>
  startsChinese(text) ? withoutBlanks(text) : text.toUpperCase();

/** Passports print the dot of "古丽·阿卜杜", flight tickets leave it out. */
export const withoutDots = (text: string): string => text.replace(/[·•・･‧∙⋅]/g, '');
