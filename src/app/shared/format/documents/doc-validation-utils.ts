import { AppRegex, DocType } from '@app/core/constants';
import type { PersonName, TravellerDoc } from '@app/people/records';
import { chineseToday } from '../dates/timestamp-of';
import { IdCardUtils } from './id-card-utils';
import { nameOf, PassengerNameResult } from '../names/passenger-names';
import { type DocHolder, travelDocument } from './travel-document';

const chineseNameDocs: readonly string[] = [
  DocType.idCard,
  DocType.taiwanPassCard,
  DocType.hKMATWResidenceCard,
];

function nameForDoc(docType: string, person: PersonName | null | undefined, country?: string | null): string {
  if (chineseNameDocs.includes(docType)) return nameOf(person, true);
  if (docType === DocType.passport) return nameOf(person, country === 'CN');
  return nameOf(person, true) || nameOf(person, false);
}

function getIdCardValidationResult(name: string, docNo: string): string {
  if (!IdCardUtils.isVerifyIdCard(docNo)) return '身份证格式不对';
  return AppRegex.cnName.test(name) ? '' : '身份证只能使用中文名';
}

function getPassportValidationResult(name: string): string {
  return AppRegex.enName.test(name) ? '' : '护照只能使用英文名';
}

/** Rules for names and documents in train bookings. Flight bookings use `PassengerNameUtils`. */
export const DocValidationUtils = {
  getPassengerNmae: nameOf,

  getPassengerNameByDocType(
    docType: string,
    person: PersonName | null | undefined,
    canBookingForOthers: boolean,
    canAddEmployee: boolean,
    country?: string | null,
  ): PassengerNameResult {
    const passengerName = nameForDoc(docType, person, country);
    if (passengerName || country !== 'CN') return { passengerName, inValidDocMsg: '' };
    return {
      passengerName,
      inValidDocMsg:
        canBookingForOthers || canAddEmployee
          ? '需要在员工信息里加上中文名'
          : '您还没有中文名，请联系管理员在员工信息里添加中文名',
    };
  },

  /**
   * Returns the document that a new train booking preselects. Undefined if the passenger has no documents at
   * all. If they have some, but none that can be used, returns a kind without a number, such as
   * `{ docType: 'IdCard' }`. The user then types the number.
   */
  getDefaultDoc(
    docs: readonly TravellerDoc[] | null | undefined,
    preferIdCard: boolean,
    allowedTypes: readonly string[],
    day = chineseToday(),
    holder: DocHolder = {},
  ): TravellerDoc | undefined {
    if (!docs?.length) return undefined;
    const docType = preferIdCard ? DocType.idCard : DocType.passport;
    const others = allowedTypes.filter(type => type !== DocType.idCard && type !== DocType.passport);
    return travelDocument(docs, holder, { day, kinds: [[docType], others] }) ?? { docType };
  },

  getDocValidationResult(name: string, docType?: string | null, docNo?: string | null): string {
    if (!docType || !docNo) return '证件信息';
    if (docType === DocType.idCard) return getIdCardValidationResult(name, docNo);
    return docType === DocType.passport ? getPassportValidationResult(name) : '';
  },

  getIdCardValidationResult,
  getPassportValidationResult,
};
