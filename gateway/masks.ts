import { Refusal } from './area.ts';

/**
 * Hides the middle digits of a mobile number. Responses contain such masked numbers, each with a ciphertext
 * that the app can send back to get the full number.
 */
export const maskMobile = (mobile: string): string => mobile.replace(/^(\d{3})\d{4}/, '$1****');
export const maskDocNo = (docNo: string): string =>
  docNo.length > 8
    ? docNo.slice(0, 4) + '*'.repeat(docNo.length - 8) + docNo.slice(-4)
    : docNo.replace(/(?<=^.).+(?=..$)/, rest => '*'.repeat(rest.length));

export const cipher = (text: string): string => `c1.${Buffer.from(text).toString('base64url')}`;
export const decipher = (text: string): string => {
  if (!text.startsWith('c1.')) throw new Refusal(1007, '解密失败');
  return Buffer.from(text.slice(3), 'base64url').toString();
};
