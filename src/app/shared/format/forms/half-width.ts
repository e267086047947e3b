import { withoutBlanks } from './blanks';

/** Replaces the wide digits, letters and signs of Chinese keyboards, such as "１" or "Ａ", by ordinary ones. */
export const halfWidth = (text: string): string =>
  text.replace(/[！-～]/g, sign => String.fromCharCode(sign.charCodeAt(0) - 0xfee0));

/** Formats a number or a code as the gateway expects it: in ordinary characters and without blanks. */
export const plainNumber = (text: string): string => withoutBlanks(halfWidth(text));
