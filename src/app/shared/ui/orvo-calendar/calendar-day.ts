import type { Dayjs } from '@app/shared/format/dates/dayjs';

export interface CalendarDay {
  title: string;
  /** The start of the day in the phone's time zone. */
  date: Dayjs;
  topTitle: string;
  isToday: boolean;
  isWeekend: boolean;
  isDisabled: boolean;
  isHoliday: boolean;
  /** Whether this is the selected day, or the first or last day of the selected range. */
  isSelected: boolean;
  /** Whether the day is between the first and the last day of the selected range. */
  isSelectedInRange: boolean;
  bottomTitle?: string;
}

export interface MonthInfo {
  year: number;
  /** 0 for January. */
  month: number;
  /** The weekday of the first day of the month: 0 for Sunday. */
  firstDayInWeek: number;
  howManyDays: number;
  time: number;
  date: Dayjs;
  title?: string;
}

export interface CalendarMonth {
  /** The days of the month, preceded by an empty entry for each weekday before the first. */
  readonly days: (CalendarDay | undefined)[];
  original: MonthInfo;
  /** The number of weeks, including partial ones. */
  rows: number;
}
