import { dayjs } from '@app/shared/format/dates/dayjs';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { IntHotelCancellationPolicy, IntHotelCancellationTerms } from '../../records';

export interface CancellationLabel {
  text: string;
  /** The text stands for a table of steps. */
  hasTable: boolean;
}

/** In offers; orders show "MM月DD日 HH:mm". */
export const cancellationTimeFormat = 'YYYY-MM-DD HH:mm';

/** Without an hour nothing can be promised. */
export const isStillFree = (
  { canReturn, freeReturnInLimit, freeReturnTimeLimit }: IntHotelCancellationTerms,
  now: number,
): boolean =>
  !!canReturn && !!freeReturnInLimit && !!freeReturnTimeLimit && now <= timestampOf(freeReturnTimeLimit);

/** The step of the hotel's table that holds now. */
export const currentStepOf = (
  { cancellationPolicies }: IntHotelCancellationTerms,
  now: number,
): IntHotelCancellationPolicy | undefined =>
  cancellationPolicies
    ?.filter(({ fromDate }) => timestampOf(fromDate) <= now)
    .sort((one, next) => timestampOf(one.fromDate) - timestampOf(next.fromDate))
    .at(-1);

/** Times are Beijing times and shown as they stand. */
export function cancellationLabelOf(
  terms: IntHotelCancellationTerms,
  format = cancellationTimeFormat,
  now = Date.now(),
): CancellationLabel {
  if (!terms.canReturn) return { text: '不可退订', hasTable: false };
  if (!isStillFree(terms, now)) return { text: '退订政策', hasTable: true };
  return {
    text: `北京时间${dayjs(terms.freeReturnTimeLimit).format(format)}前免费退订`,
    hasTable: false,
  };
}
