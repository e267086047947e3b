import { isIdentityCardNo, readIdentityCard } from './document-numbers';

export interface IdCardInfo {
  /** "YYYY-MM-DD", or the text "undefined" for a number that cannot be read: callers test for it. */
  birthday: string;
  gender: 'Male' | 'Female';
}

export const IdCardUtils = {
  /** An empty number passes: `required` checks that. */
  isVerifyIdCard: (number: string | null | undefined): boolean => !number || isIdentityCardNo(number),

  getIdcardInfo: (number: string | null | undefined): IdCardInfo =>
    readIdentityCard(number) ?? { birthday: 'undefined', gender: 'Female' },
};
