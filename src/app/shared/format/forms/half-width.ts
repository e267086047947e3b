import { withoutBlanks, withoutSyllableBlanks } from './blanks';

/** Replaces the wide digits, letters and signs of Chinese keyboards, such as "１" or "Ａ", by ordinary ones. */
export const halfWidth = (text: string): string =>
  text.replace(/[！-～]/g, sign => String.fromCharCode(sign.charCodeAt(0) - 0xfee0));

/** Formats a number or a code as the gateway expects it: in ordinary characters and without blanks. */
export const plainNumber = (text: string): string => withoutBlanks(halfWidth(text));

/**
 * Formats the number of a travel approval that the user types. Only digits and letters become ordinary ones: the
 * numbers of government documents contain wide brackets, such as "财行［2026］5号".
 */
export const approvalNumber = (text: string): string =>
  withoutSyllableBlanks(text).replace(/[０-９Ａ-Ｚａ-ｚ]/g, halfWidth);
