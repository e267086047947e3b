import { dayjs } from '@app/shared/format/dates/dayjs';
import type { IntHotelCancellationTerms } from '../../records';

export interface CancellationLabel {
  text: string;
  /** The text stands for a table of steps. */
  hasTable: boolean;
}

/** In offers; orders show "MM月DD日 HH:mm". */
export const cancellationTimeFormat = 'YYYY-MM-DD HH:mm';

/** Times are Beijing times and shown as they stand. */
export function cancellationLabelOf(
  { canReturn, freeReturnInLimit, freeReturnTimeLimit }: IntHotelCancellationTerms,
  format = cancellationTimeFormat,
): CancellationLabel {
  if (!canReturn) return { text: '不可退订', hasTable: false };
  // Without an hour nothing can be promised.
  if (!freeReturnInLimit || !freeReturnTimeLimit) return { text: '退订政策', hasTable: true };
  return { text: `${dayjs(freeReturnTimeLimit).format(format)}前免费退订`, hasTable: false };
}
