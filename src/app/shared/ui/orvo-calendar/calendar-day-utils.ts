import { Observable, of } from 'rxjs';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { isDateInRange, isWeekend } from '@app/shared/format/dates/date-range';
import { Dayjs, dayjs } from '@app/shared/format/dates/dayjs';
import { CALENDAR_DATE_FORMAT, CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import type { CalendarDay, CalendarMonth, MonthInfo } from './calendar-day';

function forEachDay(months: readonly CalendarMonth[], action: (day: CalendarDay) => void): void {
  for (const month of months) {
    for (const day of month.days) {
      if (day) action(day);
    }
  }
}

function getSelectedDays(months: readonly CalendarMonth[]): Observable<CalendarDay[]> {
  const picked: CalendarDay[] = [];
  forEachDay(months, day => day.isSelected && picked.push(day));
  return of(picked);
}

function resetDay(day: CalendarDay): void {
  day.isSelected = false;
  day.isSelectedInRange = false;
  day.bottomTitle = undefined;
}

function clearSelection(months: readonly CalendarMonth[]): void {
  forEachDay(months, resetDay);
}

function getBottomTitle(date: Dayjs, isStart: boolean, options?: CalendarOptions): string | undefined {
  return options?.bottomTitleFunc?.(date, isStart);
}

function formatSelectedDays(days: readonly CalendarDay[], options: CalendarOptions): string[] {
  if (!days.length) return [];
  const ends = [days[0], days[days.length - 1]];
  const picked = {
    [CalendarPickMode.single]: [days[0]],
    [CalendarPickMode.range]: ends,
    [CalendarPickMode.multi]: days,
  }[options.pickMode ?? CalendarPickMode.single];
  return picked.map(day => day.date.format(options.outputFormat ?? CALENDAR_DATE_FORMAT));
}

function getMonthInfo(time: number): MonthInfo {
  const date = dayjs(time);
  const first = date.startOf('month');
  return {
    year: date.year(),
    month: date.month(),
    firstDayInWeek: first.day(),
    howManyDays: date.daysInMonth(),
    time: first.valueOf(),
    date,
  };
}

export const CalendarDayUtils = {
  getSelectedDays,
  resetDay,
  clearSelection,
  forEachDay,
  getBottomTitle,
  formatSelectedDays,
  getMonthInfo,
  isDateInRange,
  isWeekend,
};
