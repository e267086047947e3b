import { DocType } from '@app/core/constants/documents';
import { DateValue, dayjs } from '../dates/dayjs';
import {
  getForeignPermanentIdInfo,
  isForeignPermanentResidentId,
  isIdentityCardNo,
  readIdentityCard,
} from './document-numbers';
import { TextChecks } from '../forms/text-checks';

type OptionalText = string | null | undefined;
type NameLanguage = 'CN' | 'EN';

export interface DocFieldRule {
  visible: boolean;
  require: boolean;
}

export const docFields = ['birthday', 'gender', 'nationality', 'docExpiredDate'] as const;
export type DocField = (typeof docFields)[number];

const fieldRules = (...shown: DocField[]) =>
  Object.fromEntries(
    docFields.map(field => [field, { visible: shown.includes(field), require: shown.includes(field) }]),
  ) as Record<DocField, DocFieldRule>;

export const DocFieldRules = {
  idcard: fieldRules(),
  residencebooklet: fieldRules('birthday', 'gender'),
  birthcertificate: fieldRules('birthday', 'gender', 'nationality'),
  other: fieldRules(...docFields),
};

export function getDocFieldRules(docType: OptionalText): Record<DocField, DocFieldRule> {
  switch (docType) {
    case DocType.idCard:
    case DocType.hKMATWResidenceCard:
      return DocFieldRules.idcard;
    case DocType.residenceBooklet:
      return DocFieldRules.residencebooklet;
    case DocType.birthCertificate:
      return DocFieldRules.birthcertificate;
    default:
      return DocFieldRules.other;
  }
}

export function isDocFieldVisible(docType: OptionalText, field: string): boolean {
  return !!getDocFieldRules(docType)[field as DocField]?.visible;
}

export function isDocFieldRequired(docType: OptionalText, field: string): boolean {
  return !!getDocFieldRules(docType)[field as DocField]?.require;
}

export function isIdCardType(docType: OptionalText): boolean {
  return docType === DocType.idCard || docType === DocType.hKMATWResidenceCard;
}

function getDocNameLanguages(docType: OptionalText, nationality: OptionalText): NameLanguage[] {
  switch (docType) {
    case DocType.idCard:
    case DocType.hKMATWResidenceCard:
    case DocType.residenceBooklet:
      return ['CN'];
    case DocType.birthCertificate:
      return nationality === 'CN' ? ['CN'] : ['CN', 'EN'];
    case DocType.passport:
    case DocType.homeReturnCard:
    case DocType.taiwanCard:
    case DocType.foreignCard:
      return ['EN'];
    default:
      return [];
  }
}

export function needsBothNameLanguages(docType: OptionalText, nationality?: OptionalText): boolean {
  return getDocNameLanguages(docType, nationality).length === 2;
}

/** Whether tickets for this document have the Chinese name, not the English one. */
export function isChineseNameDoc(docType: OptionalText, nationality: OptionalText = 'CN'): boolean {
  if (!docType) {
    return true;
  }
  const languages = getDocNameLanguages(docType, nationality);
  const preferred = nationality === 'CN' ? 'CN' : 'EN';
  return (languages.includes(preferred) ? preferred : languages[0]) === 'CN';
}

/**
 * Returns the birthday and gender that a document number contains. Some kinds contain only the birthday,
 * others neither.
 */
export function factsOfNumber(docType: OptionalText, docNo: unknown): { birthday?: string; gender?: string } {
  if (isIdCardType(docType)) return readIdentityCard(docNo) ?? {};
  const { birthday } = getForeignPermanentIdInfo(docType === DocType.foreignCard && docNo);
  return birthday ? { birthday } : {};
}

/** Returns birthday and gender from the first document whose number contains them. */
export const factsOfDocs = (
  docs: readonly { readonly docType?: OptionalText; readonly docNo?: unknown }[],
): ReturnType<typeof factsOfNumber> =>
  docs.map(({ docType, docNo }) => factsOfNumber(docType, docNo)).find(({ birthday }) => birthday) ?? {};

/** Returns the validation error of a document number, or null if it is valid. */
export function getDocNoError(docType: OptionalText, docNo: unknown): Record<string, string> | null {
  if (!docNo) {
    return null;
  }
  switch (docType) {
    case DocType.idCard:
    case DocType.hKMATWResidenceCard:
      return isIdentityCardNo(docNo) ? null : { idcard: '请输入正确的证件号' };
    case DocType.foreignCard:
      return isForeignPermanentResidentId(docNo) ? null : { foreignCard: '请输入正确的证件号' };
    case DocType.passport:
    case DocType.homeReturnCard:
    case DocType.taiwanCard:
      return TextChecks.isOtherCardNo(docNo) ? null : { otherCard: '请填写5-15位字母和数字证件号' };
    case DocType.residenceBooklet:
      // Up to 18 characters, since children can use the ID number that is in their household register.
      return /^[A-Za-z0-9]{5,18}$/.test(String(docNo)) ? null : { otherCard: '请填写5-18位字母和数字证件号' };
    default:
      return null;
  }
}

const dayLength = 86_400_000;

/**
 * Returns the age on the day before departure, or -1 without a birthday. Counts each year as 365 days, so a
 * traveller reaches an age some days before the birthday.
 */
function getAgeBefore(departureDate: DateValue, birthday: DateValue | null | undefined): number {
  return birthday ? Math.floor((dayjs(departureDate).diff(birthday) - dayLength) / (365 * dayLength)) : -1;
}

export interface DocTypeCheck {
  docType: OptionalText;
  nationality?: OptionalText;
  birthday?: DateValue | null;
  /** If it is missing, the age isn't checked. */
  departureDate?: DateValue | null;
}

/** Whether the traveller is from Hong Kong, Macao or Taiwan and so needs a permit for the mainland. */
export const isFromAcrossBorder = (nationality: OptionalText): boolean =>
  ['HK', 'TW', 'MO'].includes(nationality ?? '');

/** Returns an error if the traveller can't use this kind of document because of their nationality or age. */
export function getDocTypeError(check: DocTypeCheck): Record<string, string> | null {
  const { docType, nationality, birthday, departureDate } = check;
  if (!docType) {
    return { required: '请先选择证件类型' };
  }
  const isPermit = docType === DocType.taiwanCard || docType === DocType.homeReturnCard;
  if (isFromAcrossBorder(nationality) && !isPermit) {
    return { nationality: '接民航局通知，港澳台同胞预订境内航班请使用回乡证、台胞证，以免影响乘机。' };
  }
  const age = departureDate ? getAgeBefore(departureDate, birthday) : -1;
  if (docType === DocType.residenceBooklet && age >= 16) {
    return { age: '只有16周岁以下的乘机人，才能使用户口薄乘机。' };
  }
  if (docType === DocType.birthCertificate && age >= 2) {
    return { age: '只有2周岁以下的乘机人，才能使用出生证乘机。' };
  }
  return null;
}
