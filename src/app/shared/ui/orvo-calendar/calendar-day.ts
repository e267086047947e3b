import type { Dayjs } from '@app/shared/format/dates/dayjs';

export interface CalendarDay {
  title: string;
  /** Local midnight. */
  date: Dayjs;
  topTitle: string;
  isToday: boolean;
  isWeekend: boolean;
  isDisabled: boolean;
  isHoliday: boolean;
  /** A picked day: the single one, or an end of the range. */
  isSelected: boolean;
  /** A day between the ends of the picked range. */
  isSelectedInRange: boolean;
  bottomTitle?: string;
}

export interface MonthInfo {
  year: number;
  /** 0 for January. */
  month: number;
  /** 0 for Sunday. */
  firstDayInWeek: number;
  howManyDays: number;
  time: number;
  date: Dayjs;
  title?: string;
}

export interface CalendarMonth {
  /** Begins with an empty cell for each weekday before the 1st. */
  readonly days: (CalendarDay | undefined)[];
  original: MonthInfo;
  /** The height of the grid in weeks. */
  rows: number;
}
