import { dayjs } from '@app/shared/format/dates/dayjs';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { IntHotelCancellationPolicy, IntHotelCancellationTerms } from '../../records';

export interface CancellationLabel {
  text: string;
  /** True if there is a table of cancellation fees to show. */
  hasTable: boolean;
}

/**
 * The format of the deadline for free cancellations in the offers of a hotel. The pages of orders pass
 * "MM月DD日 HH:mm" instead.
 */
export const cancellationTimeFormat = 'YYYY-MM-DD HH:mm';

/** Whether a cancellation is certainly free now. False if the terms have no time limit. */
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
