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

/** What a trip asks of the document that somebody travels on. */
export interface DocRequirements {
  /** "YYYY-MM-DD" of the last flight or train: until then the document has to hold. */
  readonly day: string;
  /** Most countries let nobody in whose passport ends within some months. */
  readonly passportMonths?: number;
  /** From which kinds to choose, in rows: an earlier row goes first, and kinds of one row are equal. */
  readonly kinds: readonly (readonly string[])[];
  /** Whether somebody may not travel on a kind. */
  readonly refuses?: (docType: string | undefined, holder: DocHolder, day: string) => boolean;
  /** Whether the name on file goes with a document: without one nobody gets a ticket. */
  readonly isNamed?: (doc: Doc, holder: DocHolder) => boolean;
}

/** From none to the worst. */
const faults = ['', 'undated', 'over', 'kind'] as const;
export type DocFault = (typeof faults)[number];

const hasEnd = ({ docType }: Doc) => isDocFieldRequired(docType, 'docExpiredDate');
export const endOf = ({ expiredDate }: Doc): string => DateUtils.getYearMmDd(expiredDate);

const longestFirst = (one: Doc, next: Doc): number =>
  hasEnd(one) ? endOf(next).localeCompare(endOf(one)) : 0;

/** A new ID card keeps the number of the old one, so nobody asks how long it holds. */
function dateFaultOf(doc: Doc, day: string): DocFault {
  if (!hasEnd(doc)) return '';
  const end = endOf(doc);
  if (!end) return 'undated';
  return end < day ? 'over' : '';
}

/** Why somebody can't travel on a document. */
export function docFaultOf(doc: Doc, holder: DocHolder, terms: DocRequirements): DocFault {
  const { day, passportMonths = 0, refuses } = terms;
  if (refuses?.(doc.docType, holder, day)) return 'kind';
  const isLonger = passportMonths && doc.docType === DocType.passport;
  return dateFaultOf(doc, isLonger ? DateUtils.getYearMmDd(dayjs(day).add(passportMonths, 'month')) : day);
}

// Passports of Hong Kong and Macao are Chinese ones.
const issuerOf = (country: string) => (isFromAcrossBorder(country) ? 'CN' : country);

/** A passport known to be of another country than its holder. Records often leave out who has issued it. */
const isForeign = ({ docType, issueCountry }: Doc, { nationality }: DocHolder): boolean =>
  docType === DocType.passport &&
  !!issueCountry &&
  !!nationality &&
  issuerOf(issueCountry) !== issuerOf(nationality);

/**
 * On which of the documents on file somebody travels: the one that lacks least, then of the first row, then of their own
 * country. Of several that are equal the first on file tells the kind, and the one of that kind that holds longest is
 * taken: whoever has renewed a passport can't travel on the old one.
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
    // The gravest first. A date or a number can be typed in the booking, a name often only by the organisation.
    const flaws = [fault === 'kind', !isNamed(doc, holder), faults.indexOf(fault), !doc.docNo, rowOf(doc)];
    return [...flaws, isForeign(doc, holder)].reduce<number>((rank, flaw) => rank * 10 + Number(flaw), 0);
  };
  const ranked = (docs ?? []).filter(doc => rowOf(doc) >= 0).map(doc => ({ doc, rank: rankOf(doc) }));
  const least = Math.min(...ranked.map(({ rank }) => rank));
  const best = ranked.filter(({ rank }) => rank === least).map(({ doc }) => doc);
  return best.filter(({ docType }) => docType === best[0].docType).sort(longestFirst)[0];
}

/** The one that an editor shows for a kind. */
export const docOfKind = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  kind: string,
  day: string,
  holder: DocHolder = {},
): D | undefined => travelDocument(docs, holder, { day, kinds: [[kind]] });

/** A renewed permit keeps its number, and may be on file beside the old one. */
export const docWithNumber = <D extends Doc>(docs: readonly D[], { docType, docNo }: Doc): D | undefined =>
  docs.filter(doc => doc.docType === docType && doc.docNo === docNo).sort(longestFirst)[0];

/** The one with that number, else the one that an editor shows for its kind: the number may be new. */
export const docOfNumber = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  { docType = '', docNo }: Pick<Doc, 'docType' | 'docNo'>,
  day: string,
  holder?: DocHolder,
): D | undefined => docWithNumber(docs ?? [], { docType, docNo }) ?? docOfKind(docs, docType, day, holder);

/** Among these an editor lets people choose: the ones of its kind that hold. */
export const docsToChoose = <D extends Doc>(docs: readonly D[], terms: DocRequirements): D[] =>
  docs.filter(
    doc =>
      terms.kinds.flat().includes(doc.docType ?? '') && doc.docNo && docFaultOf(doc, {}, terms) !== 'over',
  );

/**
 * The end that goes with a number: the one on file, else what was typed. The end of another document on file stays with
 * that one.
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
 * Whether the number on file stands. One that was typed into the booking can be typed again; who has renewed a document
 * that has run out types the number of the new one.
 */
export const isNumberFixed = (doc: (Doc & { isAdd?: boolean }) | undefined, day: string): boolean =>
  !!doc?.docNo && !doc.isAdd && dateFaultOf(doc, day) !== 'over';
