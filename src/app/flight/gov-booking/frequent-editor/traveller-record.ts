import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import type { EditedPerson } from '../../booking/passenger-editor/document-form';

type Names = Required<Pick<FrequentTraveller, 'surnameCn' | 'givenNameCn' | 'surnameEn' | 'givenNameEn'>>;

function docsWith(
  docs: readonly TravellerDoc[],
  { docType = '', docNo, docExpiredDate }: EditedPerson,
): TravellerDoc[] {
  const edited = { docType, docNo, expiredDate: docExpiredDate ?? '' };
  return docs.some(doc => doc.docType === docType)
    ? docs.map(doc => (doc.docType === docType ? { ...doc, ...edited } : doc))
    : [...docs, edited];
}

/** The record to send. What the editor doesn't show goes out as it came. */
export function travellerWith(
  stored: FrequentTraveller,
  names: Names,
  document: EditedPerson,
  verifyIdentityBankCode: string,
): FrequentTraveller {
  const { birthday, gender, mobile, nationality } = document;
  return {
    ...(stored.id && { id: stored.id }),
    ...names,
    birthday,
    gender,
    mobile,
    nationality,
    email: stored.email,
    docs: docsWith(stored.docs ?? [], document),
    verifyIdentityBankCode,
  };
}

const checkedPartsOf = ({ docs = [], ...traveller }: FrequentTraveller): string => {
  const { surnameCn, givenNameCn, surnameEn, givenNameEn, verifyIdentityBankCode } = traveller;
  const papers = docs.flatMap(({ docType, docNo, expiredDate }) => [docType, docNo, expiredDate]);
  return [surnameCn, givenNameCn, surnameEn, givenNameEn, verifyIdentityBankCode, ...papers]
    .map(part => part ?? '')
    .join('\n');
};

/** Whether the official card has to be checked again. */
export const needsCheck = (edited: FrequentTraveller, stored: FrequentTraveller): boolean =>
  checkedPartsOf(edited) !== checkedPartsOf(stored);
