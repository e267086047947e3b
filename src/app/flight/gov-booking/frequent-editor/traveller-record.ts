import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import { docWithNumber, docWithNumberOrKind } from '@app/shared/format/documents/travel-document';
import type { EditedPerson } from '../../booking/passenger-editor/document-form';

type Names = Required<Pick<FrequentTraveller, 'surnameCn' | 'givenNameCn' | 'surnameEn' | 'givenNameEn'>>;

function docsWith(
  docs: readonly TravellerDoc[],
  { docType = '', docNo, docExpiredDate }: EditedPerson,
  lastDay: string,
  oldDocNo: string | undefined,
): TravellerDoc[] {
  const edited = { docType, docNo, expiredDate: docExpiredDate ?? '' };
  const before =
    docWithNumber(docs, edited) ?? docWithNumberOrKind(docs, { docType, docNo: oldDocNo }, lastDay);
  return before ? docs.map(doc => (doc === before ? { ...doc, ...edited } : doc)) : [...docs, edited];
}

/**
 * Returns the traveller `stored` with the values of the form. The document from the form replaces its old
 * version in `stored`. That version is found by its number, `oldDocNo`, since the user may have typed a new
 * number.
 */
export function travellerWith(
  stored: FrequentTraveller,
  names: Names,
  document: EditedPerson,
  verifyIdentityBankCode: string,
  lastDay: string,
  oldDocNo?: string,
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
    docs: docsWith(stored.docs ?? [], document, lastDay, oldDocNo),
    verifyIdentityBankCode,
  };
}

const checkedPartsOf = ({ docs = [], ...traveller }: FrequentTraveller): string => {
  const { surnameCn, givenNameCn, surnameEn, givenNameEn, verifyIdentityBankCode } = traveller;
  const papers = docs.flatMap(({ docType, docNo, expiredDate }) => [docType, docNo, expiredDate]);
  return [surnameCn, givenNameCn, surnameEn, givenNameEn, verifyIdentityBankCode, ...papers]
    .map(part => part?.trim() ?? '')
    .join('\n');
};

/** Whether the official card has to be checked again. */
export const needsCheck = (edited: FrequentTraveller, stored: FrequentTraveller): boolean =>
  checkedPartsOf(edited) !== checkedPartsOf(stored);
