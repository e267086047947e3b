import { dayjs } from '@app/shared/format/dates/dayjs';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { IntHotelCancellationPolicy, IntHotelCancellationTerms } from '../../records';

export interface CancellationLabel {
  text: string;
  /** True if there is a table of cancellation fees to show. */
  hasTable: boolean;
}

/** The default format for the deadline of free cancellations. The pages of orders use a shorter one. */
export const cancellationTimeFormat = 'YYYY-MM-DD HH:mm';

/** True if the terms have a deadline for free cancellations that hasn't passed. */
export const isStillFree = (
  { canReturn, freeReturnInLimit, freeReturnTimeLimit }: IntHotelCancellationTerms,
  now: number,
): boolean =>
  !!canReturn && !!freeReturnInLimit && !!freeReturnTimeLimit && now <= timestampOf(freeReturnTimeLimit);

/** The fee that a cancellation costs now. Undefined if no fee applies yet. */
export const currentStepOf = (
  { cancellationPolicies }: IntHotelCancellationTerms,
  now: number,
): IntHotelCancellationPolicy | undefined =>
  cancellationPolicies
    ?.filter(({ fromDate }) => timestampOf(fromDate) <= now)
    .sort((one, next) => timestampOf(one.fromDate) - timestampOf(next.fromDate))
    .at(-1);

/**
 * The text that says until when a cancellation is free. The deadline is shown in Beijing time, whatever the
 * time zone of the phone.
 */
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
