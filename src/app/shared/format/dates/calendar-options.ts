import type { DateRange } from './date-range';
import type { DateValue, Dayjs } from './dayjs';
import type { CalendarPickMode } from './holiday-calendar';

export interface CalendarOptions {
  /** By default the user picks a range; the calendar then sets this to "range". */
  pickMode?: CalendarPickMode;
  /** 0 for weeks that start on Sunday, 1 for Monday. */
  weekStart?: number;
  startTime?: DateValue;
  /** The current day in China by default. */
  today?: string;
  selectedRange?: DateRange;
  /** The selected range is complete, even if it is a single day: the first tap starts a new one. */
  asksForBoth?: boolean;
  canPickSameDay?: boolean;
  isModal?: boolean;
  /** A text below the title, for example for whom the days are. */
  note?: string;
  disabledFunc?: (date: Dayjs) => boolean;
  titleFunc?: (date: Dayjs) => string;
  topTitleFunc?: (date: Dayjs) => string;
  isHolidayFunc?: (date: Dayjs) => boolean;
  bottomTitleFunc?: (date: Dayjs, isStart: boolean) => string;
  monthTitleFormat?: string;
  outputFormat?: string;
}
