import { DocType } from '@app/core/constants/documents';
import type { TravellerDoc } from '@app/people/records';
import { DateUtils } from '../dates/date-utils';
import { dayjs } from '../dates/dayjs';
import { isDocFieldRequired } from './traveller-documents';

type Doc = Partial<TravellerDoc>;

export interface DocHolder {
  readonly nationality?: string | null;
  readonly birthday?: string;
}

/** What a trip asks of the document that somebody travels on. */
export interface DocTerms {
  /** "YYYY-MM-DD" of the last flight or train: until then the document has to hold. */
  readonly day: string;
  /** Most countries let nobody in whose passport ends within some months. */
  readonly passportMonths?: number;
  /** From which kinds to choose, in rows: an earlier row goes first, and kinds of one row are equal. */
  readonly kinds: readonly (readonly string[])[];
  /** Whether somebody may not travel on a kind. */
  readonly refuses?: (docType: string | undefined, holder: DocHolder, day: string) => boolean;
}

/** From none to the worst. */
const faults = ['', 'undated', 'over', 'kind'] as const;
export type DocFault = (typeof faults)[number];

/** A new ID card keeps the number of the old one, so nobody asks how long it holds. */
function dateFaultOf({ docType, expiredDate }: Doc, day: string): DocFault {
  if (!isDocFieldRequired(docType, 'docExpiredDate')) return '';
  const end = DateUtils.getYearMmDd(expiredDate);
  if (!end) return 'undated';
  return end < day ? 'over' : '';
}

/** Why somebody can't travel on a document. */
export function docFaultOf(doc: Doc, holder: DocHolder, terms: DocTerms): DocFault {
  const { day, passportMonths = 0, refuses } = terms;
  if (refuses?.(doc.docType, holder, day)) return 'kind';
  const isLonger = passportMonths && doc.docType === DocType.passport;
  return dateFaultOf(doc, isLonger ? DateUtils.getYearMmDd(dayjs(day).add(passportMonths, 'month')) : day);
}

/** On which of the documents on file somebody travels: the one with the least fault, then of the first row. */
export function travelDocument<D extends Doc>(
  docs: readonly D[] | null | undefined,
  holder: DocHolder,
  terms: DocTerms,
): D | undefined {
  const rowOf = ({ docType = '' }: D) => terms.kinds.findIndex(row => row.includes(docType));
  const rankOf = (doc: D) => faults.indexOf(docFaultOf(doc, holder, terms)) * terms.kinds.length + rowOf(doc);
  return docs?.filter(doc => rowOf(doc) >= 0).sort((one, next) => rankOf(one) - rankOf(next))[0];
}

/** The one that an editor shows for a kind. */
export const docOfKind = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  kind: string,
  day: string,
): D | undefined => travelDocument(docs, {}, { day, kinds: [[kind]] });

/** The one with that number, else the one that an editor shows for its kind: the number may be new. */
export const docOfNumber = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  { docType = '', docNo }: Pick<Doc, 'docType' | 'docNo'>,
  day: string,
): D | undefined =>
  docs?.find(doc => doc.docType === docType && doc.docNo === docNo) ?? docOfKind(docs, docType, day);

/**
 * Whether the number on file stands. One that was typed into the booking can be typed again; who has renewed a document
 * that has run out types the number of the new one.
 */
export const isNumberFixed = (doc: (Doc & { isAdd?: boolean }) | undefined, day: string): boolean =>
  !!doc?.docNo && !doc.isAdd && dateFaultOf(doc, day) !== 'over';
