import type { TravellerDoc } from '@app/people/records';
import { DateUtils } from '../dates/date-utils';
import { isDocFieldRequired } from './traveller-documents';

type Doc = Pick<TravellerDoc, 'docType' | 'expiredDate'>;

/** Whether a document has run out by a day, "YYYY-MM-DD". A new ID card keeps the number of the old one. */
export const isOverBy = (day: string, { docType, expiredDate }: Partial<Doc>): boolean =>
  !!expiredDate && isDocFieldRequired(docType, 'docExpiredDate') && DateUtils.getYearMmDd(expiredDate) < day;

/**
 * Whether the number on file stands. One that was typed into the booking can be typed again; who has renewed a document
 * that has run out types the number of the new one.
 */
export const isNumberFixed = (
  doc: (Partial<TravellerDoc> & { isAdd?: boolean }) | undefined,
  day: string,
): boolean => !!doc?.docNo && !doc.isAdd && !isOverBy(day, doc);

/**
 * In their order, but for those that lack the date they need, and, last, those that have run out by the day: whoever
 * takes the first takes one that holds.
 */
export function validFirst<D extends Doc>(docs: readonly D[] | null | undefined, day: string): D[] {
  const rank = (doc: D) => {
    if (isOverBy(day, doc)) return 2;
    return !doc.expiredDate && isDocFieldRequired(doc.docType, 'docExpiredDate') ? 1 : 0;
  };
  return [...(docs ?? [])].sort((one, next) => rank(one) - rank(next));
}
