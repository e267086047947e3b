import type { PersonName, TravellerDoc } from '../src/app/people/records.ts';
import {
  isForeignPermanentResidentId,
  isIdentityCardNo,
} from '../src/app/shared/format/documents/document-numbers.ts';

export const chineseNameOf = ({ surnameCn, givenNameCn }: PersonName): string =>
  `${surnameCn ?? ''}${givenNameCn ?? ''}`;

/** The Chinese and the English name in one text, for searches. */
export const nameOf = (person: PersonName): string =>
  `${chineseNameOf(person)} ${person.surnameEn ?? ''}/${person.givenNameEn ?? ''}`;

/**
 * Returns the error message for documents that can't be stored, or undefined if they can. A document number
 * must not belong to one of the `others`; `usedBy` makes the message that names this person.
 */
export function whyRefused<Person extends PersonName>(
  docs: readonly TravellerDoc[],
  others: readonly Person[],
  docsOf: (person: Person) => readonly TravellerDoc[] | undefined,
  usedBy: (name: string) => string,
): string | undefined {
  for (const { docType, docNo } of docs) {
    if (!docType || !docNo) return '请完善证件信息';
    const isWrong =
      (docType === 'IdCard' && !isIdentityCardNo(docNo)) ||
      (docType === 'ForeignCard' && !isForeignPermanentResidentId(docNo));
    if (isWrong) return '请输入正确的证件号码';
    const owner = others.find(other =>
      docsOf(other)?.some(doc => doc.docType === docType && doc.docNo === docNo),
    );
    if (owner) return usedBy(nameOf(owner).trim().split(' ')[0]);
  }
  return undefined;
}
