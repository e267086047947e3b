import type { DateRange } from './date-range';
import type { DateValue, Dayjs } from './dayjs';
import type { CalendarPickMode } from './holiday-calendar';

export interface CalendarOptions {
  /** Absent: the panel picks a range and notes that here. */
  pickMode?: CalendarPickMode;
  /** 0 for weeks that start on Sunday, 1 for Monday. */
  weekStart?: number;
  startTime?: DateValue;
  /** The Chinese day unless given. */
  today?: string;
  selectedRange?: DateRange;
  /** The shown range is complete, also when it holds a single day: the first tap begins another. */
  asksForBoth?: boolean;
  canPickSameDay?: boolean;
  isModal?: boolean;
  /** Stands below the title, such as whose days these are. */
  note?: string;
  disabledFunc?: (date: Dayjs) => boolean;
  titleFunc?: (date: Dayjs) => string;
  topTitleFunc?: (date: Dayjs) => string;
  isHolidayFunc?: (date: Dayjs) => boolean;
  bottomTitleFunc?: (date: Dayjs, isStart: boolean) => string;
  monthTitleFormat?: string;
  outputFormat?: string;
}
