import type { DateRange } from './date-range';
import type { DateValue, Dayjs } from './dayjs';
import type { CalendarPickMode } from './holiday-calendar';

export interface CalendarOptions {
  /** Whether the user selects one day, several days or a range. By default a range. */
  pickMode?: CalendarPickMode;
  /** The first day of the week: 0 for Sunday, 1 for Monday. */
  weekStart?: number;
  startTime?: DateValue;
  /** The day to mark as today. By default the current day in China. */
  today?: string;
  selectedRange?: DateRange;
  /**
   * If true, the user's first tap always starts a new range. By default, if `selectedRange` has only one day,
   * the first tap selects the other end of that range.
   */
  isRangeComplete?: boolean;
  canPickSameDay?: boolean;
  isModal?: boolean;
  /** A text below the calendar's title, for example the traveller for whom the days are selected. */
  note?: string;
  disabledFunc?: (date: Dayjs) => boolean;
  titleFunc?: (date: Dayjs) => string;
  topTitleFunc?: (date: Dayjs) => string;
  isHolidayFunc?: (date: Dayjs) => boolean;
  bottomTitleFunc?: (date: Dayjs, isStart: boolean) => string;
  monthTitleFormat?: string;
  outputFormat?: string;
}
