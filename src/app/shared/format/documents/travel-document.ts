import { DocType } from '@app/core/constants/documents';
import type { PersonName, TravellerDoc } from '@app/people/records';
import { DateUtils } from '../dates/date-utils';
import { dayjs } from '../dates/dayjs';
import { isDocFieldRequired, isFromAcrossBorder } from './traveller-documents';

type Doc = Partial<TravellerDoc>;

export interface DocHolder extends Readonly<PersonName> {
  readonly nationality?: string | null;
  readonly birthday?: string;
}

/** What a trip requires of the traveller's document. */
export interface DocRequirements {
  /** The day of the last flight or train, "YYYY-MM-DD": the document must be valid until then. */
  readonly day: string;
  /** For how many months after the trip a passport must be valid, as most countries require. */
  readonly passportMonths?: number;
  /** The accepted kinds, in rows: an earlier row is preferred, the kinds of one row are equal. */
  readonly kinds: readonly (readonly string[])[];
  /** Whether the holder may not travel on a kind of document. */
  readonly refuses?: (docType: string | undefined, holder: DocHolder, day: string) => boolean;
  /** Whether the holder's record has the name for a document: without it no ticket can be issued. */
  readonly isNamed?: (doc: Doc, holder: DocHolder) => boolean;
}

/** From no problem to the worst. */
const faults = ['', 'undated', 'over', 'kind'] as const;
export type DocFault = (typeof faults)[number];

const hasEnd = ({ docType }: Doc) => isDocFieldRequired(docType, 'docExpiredDate');
export const endOf = ({ expiredDate }: Doc): string => DateUtils.getYearMmDd(expiredDate);

const longestFirst = (one: Doc, next: Doc): number =>
  hasEnd(one) ? endOf(next).localeCompare(endOf(one)) : 0;

/** The expiry date of an ID card doesn't matter, since a new card has the same number. */
function dateFaultOf(doc: Doc, day: string): DocFault {
  if (!hasEnd(doc)) return '';
  const end = endOf(doc);
  if (!end) return 'undated';
  return end < day ? 'over' : '';
}

/** Why the holder can't travel on a document; empty if that is possible. */
export function docFaultOf(doc: Doc, holder: DocHolder, terms: DocRequirements): DocFault {
  const { day, passportMonths = 0, refuses } = terms;
  if (refuses?.(doc.docType, holder, day)) return 'kind';
  const isLonger = passportMonths && doc.docType === DocType.passport;
  return dateFaultOf(doc, isLonger ? DateUtils.getYearMmDd(dayjs(day).add(passportMonths, 'month')) : day);
}

// Passports of Hong Kong and Macao are Chinese ones.
const issuerOf = (country: string) => (isFromAcrossBorder(country) ? 'CN' : country);

/** Whether a passport is from another country than its holder. Many records lack the issuing country. */
const isForeign = ({ docType, issueCountry }: Doc, { nationality }: DocHolder): boolean =>
  docType === DocType.passport &&
  !!issueCountry &&
  !!nationality &&
  issuerOf(issueCountry) !== issuerOf(nationality);

/**
 * The document to use for a trip: the one with the least serious problem, then the preferred kind, then the
 * holder's own country. Among equal ones the first on file decides the kind. Of that kind the one that is
 * valid longest is taken, since a renewed passport replaces the old one.
 */
export function travelDocument<D extends Doc>(
  docs: readonly D[] | null | undefined,
  holder: DocHolder,
  terms: DocRequirements,
): D | undefined {
  const { kinds, isNamed = () => true } = terms;
  const rowOf = ({ docType = '' }: D) => kinds.findIndex(row => row.includes(docType));
  const rankOf = (doc: D) => {
    const fault = docFaultOf(doc, holder, terms);
    // The worst problem first. Users can type a missing date or number; names often only the organisation.
    const flaws = [fault === 'kind', !isNamed(doc, holder), faults.indexOf(fault), !doc.docNo, rowOf(doc)];
    return [...flaws, isForeign(doc, holder)].reduce<number>((rank, flaw) => rank * 10 + Number(flaw), 0);
  };
  const ranked = (docs ?? []).filter(doc => rowOf(doc) >= 0).map(doc => ({ doc, rank: rankOf(doc) }));
  const least = Math.min(...ranked.map(({ rank }) => rank));
  const best = ranked.filter(({ rank }) => rank === least).map(({ doc }) => doc);
  return best.filter(({ docType }) => docType === best[0].docType).sort(longestFirst)[0];
}

/** The document that an editor shows for a kind. */
export const docOfKind = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  kind: string,
  day: string,
  holder: DocHolder = {},
): D | undefined => travelDocument(docs, holder, { day, kinds: [[kind]] });

/** A renewed permit keeps its number, and the old one may be on file, too: the one valid longest counts. */
export const docWithNumber = <D extends Doc>(docs: readonly D[], { docType, docNo }: Doc): D | undefined =>
  docs.filter(doc => doc.docType === docType && doc.docNo === docNo).sort(longestFirst)[0];

/** The document with that number. A new number gets the document that an editor shows for its kind. */
export const docOfNumber = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  { docType = '', docNo }: Pick<Doc, 'docType' | 'docNo'>,
  day: string,
  holder?: DocHolder,
): D | undefined => docWithNumber(docs ?? [], { docType, docNo }) ?? docOfKind(docs, docType, day, holder);

/** The documents among which an editor lets the user choose: accepted kinds that have not expired. */
export const docsToChoose = <D extends Doc>(docs: readonly D[], terms: DocRequirements): D[] =>
  docs.filter(
    doc =>
      terms.kinds.flat().includes(doc.docType ?? '') && doc.docNo && docFaultOf(doc, {}, terms) !== 'over',
  );

/**
 * The expiry date for a document number: the one on file, else the typed one. A typed date that belongs to
 * another document on file is dropped.
 */
export function endWithNumber(
  docs: readonly (Doc & { isAdd?: boolean })[],
  doc: Pick<Doc, 'docType' | 'docNo'>,
  typed: string,
): string {
  const own = docWithNumber(docs, doc);
  if (own?.expiredDate) return endOf(own);
  return docs.some(other => !other.isAdd && endOf(other) === typed) ? '' : typed;
}

/**
 * Whether the user can't change the document number. A number that was typed in the booking can be changed,
 * and so can that of an expired document, since the renewed one may have another.
 */
export const isNumberFixed = (doc: (Doc & { isAdd?: boolean }) | undefined, day: string): boolean =>
  !!doc?.docNo && !doc.isAdd && dateFaultOf(doc, day) !== 'over';
