import { DocType } from '@app/core/constants/documents';
import type { PersonName, TravellerDoc } from '@app/people/records';
import { DateUtils } from '../dates/date-utils';
import { getDocNoError, isDocFieldRequired, isFromAcrossBorder, isIdCardType } from './traveller-documents';

type Doc = Partial<TravellerDoc>;

export interface DocHolder extends Readonly<PersonName> {
  readonly nationality?: string | null;
  readonly birthday?: string;
}

/** Which documents a traveller can use for a trip. */
export interface DocRequirements {
  /** The day of the last flight or train, "YYYY-MM-DD". The document must still be valid then. */
  readonly day: string;
  /** If passports must be valid longer than other documents: the day on which they must still be valid, too. */
  readonly passportDay?: string;
  /**
   * The accepted kinds of document. Kinds in an earlier list are preferred; kinds in the same list are
   * equally good.
   */
  readonly kinds: readonly (readonly string[])[];
  /** Whether a traveller of this nationality and age can't use this kind of document. */
  readonly refuses?: (docType: string | undefined, holder: DocHolder, day: string) => boolean;
  /**
   * Whether the traveller's record has the name that the ticket needs: the Chinese or the English one,
   * depending on the document.
   */
  readonly isNamed?: (doc: Doc, holder: DocHolder) => boolean;
}

/**
 * The problems that a document can have, from harmless to serious: none, expiry date missing, expired, kind
 * not accepted.
 */
const faults = ['', 'undated', 'expired', 'notAccepted'] as const;
export type DocFault = (typeof faults)[number];

const hasExpiry = ({ docType }: Doc) => isDocFieldRequired(docType, 'docExpiredDate');
export const expiryOf = ({ expiredDate }: Doc): string => DateUtils.getYearMmDd(expiredDate);

const longestFirst = (one: Doc, next: Doc): number =>
  hasExpiry(one) ? expiryOf(next).localeCompare(expiryOf(one)) : 0;

/**
 * Returns what is wrong with the document's expiry date on this day. Nothing is wrong with ID cards, even
 * after that date: a renewed card has the same number.
 */
function dateFaultOf(doc: Doc, day: string): DocFault {
  if (!hasExpiry(doc)) return '';
  const expiry = expiryOf(doc);
  if (!expiry) return 'undated';
  return expiry < day ? 'expired' : '';
}

/** Returns why the traveller can't use the document, or an empty text if they can. */
export function docFaultOf(doc: Doc, holder: DocHolder, requirements: DocRequirements): DocFault {
  const { day, passportDay = day, refuses } = requirements;
  if (refuses?.(doc.docType, holder, day)) return 'notAccepted';
  return dateFaultOf(doc, doc.docType === DocType.passport && passportDay > day ? passportDay : day);
}

// Passports of Hong Kong, Macao and Taiwan count as Chinese.
const issuerOf = (country: string) => (isFromAcrossBorder(country) ? 'CN' : country);

/**
 * Whether a passport was issued by another country than the traveller's nationality. False if the record
 * lacks one of the two.
 */
const isForeign = ({ docType, issueCountry }: Doc, { nationality }: DocHolder): boolean =>
  docType === DocType.passport &&
  !!issueCountry &&
  !!nationality &&
  issuerOf(issueCountry) !== issuerOf(nationality);

/**
 * Selects the traveller's document for a trip: the one with the least serious problem. Among equal ones it
 * prefers the kinds that `requirements.kinds` lists first, then passports of the traveller's own country. Of
 * several documents of one kind, it takes the one that is valid longest.
 */
export function travelDocument<D extends Doc>(
  docs: readonly D[] | null | undefined,
  holder: DocHolder,
  requirements: DocRequirements,
): D | undefined {
  const { kinds, isNamed = () => true } = requirements;
  const rowOf = ({ docType = '' }: D) => kinds.findIndex(row => row.includes(docType));
  const rankOf = (doc: D) => {
    const fault = docFaultOf(doc, holder, requirements);
    // The disadvantages of the document, the most serious first. A missing name comes before a missing expiry
    // date or number: the user can fill in those, but often only the organisation can add a name. `rowOf` is
    // the place of the document's kind in `requirements.kinds`. The kinds at the beginning of that list are
    // preferred for this trip.
    const flaws = [
      fault === 'notAccepted',
      !isNamed(doc, holder),
      faults.indexOf(fault),
      !doc.docNo,
      rowOf(doc),
    ];
    return [...flaws, isForeign(doc, holder)].reduce<number>((rank, flaw) => rank * 10 + Number(flaw), 0);
  };
  const ranked = (docs ?? []).filter(doc => rowOf(doc) >= 0).map(doc => ({ doc, rank: rankOf(doc) }));
  const least = Math.min(...ranked.map(({ rank }) => rank));
  const best = ranked.filter(({ rank }) => rank === least).map(({ doc }) => doc);
  return best.filter(({ docType }) => docType === best[0].docType).sort(longestFirst)[0];
}

/** Returns the document that a form shows after the user has selected its kind. */
export const docOfKind = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  kind: string,
  day: string,
  holder: DocHolder = {},
): D | undefined => travelDocument(docs, holder, { day, kinds: [[kind]] });

/**
 * Returns the document of this kind with this number. A renewed permit keeps the number of the old one, so of
 * several documents it returns the one that is valid longest.
 */
export const docWithNumber = <D extends Doc>(docs: readonly D[], { docType, docNo }: Doc): D | undefined =>
  docs.filter(doc => doc.docType === docType && doc.docNo === docNo).sort(longestFirst)[0];

/**
 * Returns the document of this kind with this number. If no document has this number, returns the most
 * suitable document of this kind, like `docOfKind`.
 */
export const docWithNumberOrKind = <D extends Doc>(
  docs: readonly D[] | null | undefined,
  { docType = '', docNo }: Pick<Doc, 'docType' | 'docNo'>,
  day: string,
  holder?: DocHolder,
): D | undefined => docWithNumber(docs ?? [], { docType, docNo }) ?? docOfKind(docs, docType, day, holder);

/**
 * Returns the documents from which the user can choose: those of an accepted kind that have a number and
 * don't expire before the end of the trip.
 */
export const docsToChoose = <D extends Doc>(docs: readonly D[], requirements: DocRequirements): D[] =>
  docs.filter(
    doc =>
      requirements.kinds.flat().includes(doc.docType ?? '') &&
      doc.docNo &&
      docFaultOf(doc, {}, requirements) !== 'expired',
  );

/**
 * Returns the expiry date that a form shows after its document number has changed. If the new number belongs
 * to a saved document, that is the date of this document. Otherwise the form keeps `formDate`, the date that
 * it shows now. But if `formDate` is the date of another saved document, the form had filled it in for the
 * old number. The result is then empty.
 */
export function expiryForNumber(
  docs: readonly (Doc & { isAdd?: boolean })[],
  doc: Pick<Doc, 'docType' | 'docNo'>,
  formDate: string,
): string {
  const own = docWithNumber(docs, doc);
  if (own?.expiredDate) return expiryOf(own);
  return docs.some(other => !other.isAdd && expiryOf(other) === formDate) ? '' : formDate;
}

/** Whether this is the number of an ID card with a mistake: its check digit, for example, doesn't fit. */
export const isWrongIdNumber = ({ docType, docNo }: Pick<Doc, 'docType' | 'docNo'>): boolean =>
  isIdCardType(docType) && !!getDocNoError(docType, docNo);

/**
 * Returns true for a stored document that hasn't expired: the form doesn't let the user change its number.
 * The user can change the number of an expired document, a number typed for this booking (`isAdd`), and the
 * number of an ID card if it has a mistake.
 */
export const isNumberFixed = (doc: (Doc & { isAdd?: boolean }) | undefined, day: string): boolean =>
  !!doc?.docNo && !doc.isAdd && dateFaultOf(doc, day) !== 'expired' && !isWrongIdNumber(doc);
