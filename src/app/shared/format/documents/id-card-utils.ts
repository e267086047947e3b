import { isIdentityCardNo, readIdentityCard } from './document-numbers';

export interface IdCardInfo {
  /** "YYYY-MM-DD". For an invalid ID number it is the text "undefined", which callers check for. */
  birthday: string;
  gender: 'Male' | 'Female';
}

export const IdCardUtils = {
  /**
   * Whether the ID number is valid. An empty one counts as valid, since the `required` validator reports it.
   */
  isVerifyIdCard: (number: string | null | undefined): boolean => !number || isIdentityCardNo(number),

  getIdcardInfo: (number: string | null | undefined): IdCardInfo =>
    readIdentityCard(number) ?? { birthday: 'undefined', gender: 'Female' },
};
