/*
 * Builds the months that the calendar shows. `createCalendar` prepares one object per month, and
 * the first read of its `days` creates each day and marks it if it belongs to the selected range.
 * From then on the same day objects are returned, and later taps change them in place. The options
 * are read when the days are created, not when the month is.
 */
import { Injectable } from '@angular/core';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { dayNumber } from '@app/shared/format/dates/date-range';
import { DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import {
  CALENDAR_MONTH_TITLE_FORMAT,
  CALENDAR_WEEK_HEADERS,
} from '@app/shared/format/dates/holiday-calendar';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import type { CalendarDay, CalendarMonth, MonthInfo } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';

@Injectable({ providedIn: 'root' })
export class CalendarService {
  constructor() {
    // This locale is global to dayjs, so it also gives the Chinese weekday names in the labels of
    // the days.
    dayjs.locale('zh-cn');
  }

  /** Creates the month of `startTime` and the `monthCount` months after it. */
  createCalendar(
    startTime: DateValue | undefined,
    monthCount: number,
    options?: CalendarOptions,
  ): CalendarMonth[] {
    // Goes to the first of the month before adding months, so that a start on the 31st doesn't
    // depend on how long the later months are.
    const first = dayjs(startTime ?? options?.today ?? chineseToday()).startOf('month');
    return Array.from({ length: monthCount + 1 }, (_, index) =>
      this.createMonth(CalendarDayUtils.getMonthInfo(first.add(index, 'month').valueOf()), options),
    );
  }

  /**
   * Creates a month, but its days only when they are first read. Creating the days of 13 months at once would
   * slow down the opening of the calendar.
   */
  createMonth(info: MonthInfo, options?: CalendarOptions): CalendarMonth {
    const first = dayjs(info.time);
    // `firstDayInWeek` counts from Sunday as 0. With weeks from Monday, a month that begins on a
    // Wednesday has (3 + 6) % 7 = 2 empty cells.
    const emptyCells = (info.firstDayInWeek + (options?.weekStart === 1 ? 6 : 0)) % 7;
    const createDays = () => {
      const days: CalendarMonth['days'] = new Array(emptyCells).fill(undefined);
      for (let date = 1; date <= info.howManyDays; date++) {
        const day = this.createDay(first.date(date).valueOf(), options);
        this.checkDaySelectedStatus(day, options);
        days.push(day);
      }
      return days;
    };
    // Kept after the first read, because the selection is stored in the day objects. Creating them
    // again would lose the user's taps.
    let days: CalendarMonth['days'] | undefined;
    // A month has at least five rows: 28 days without empty cells would fill four. With 6 empty
    // cells and 31 days, 37 / 7 is rounded up to six.
    return {
      original: { ...info, title: first.format(options?.monthTitleFormat ?? CALENDAR_MONTH_TITLE_FORMAT) },
      rows: Math.max(5, Math.ceil((emptyCells + info.howManyDays) / 7)),
      get days() {
        return (days ??= createDays());
      },
    };
  }

  createDay(time: number, options: CalendarOptions = {}): CalendarDay {
    const date = dayjs(time);
    const isToday = dayNumber(date) === dayNumber(options.today ?? chineseToday());
    return {
      date,
      title: options.titleFunc?.(date) ?? String(date.date()),
      topTitle: isToday ? '今天' : (options.topTitleFunc?.(date) ?? ''),
      isToday,
      isWeekend: CalendarDayUtils.isWeekend(date),
      isDisabled: options.disabledFunc?.(date) ?? false,
      isHoliday: options.isHolidayFunc?.(date) ?? false,
      isSelected: false,
      isSelectedInRange: false,
    };
  }

  /** Marks the day if it is in the selected range. `dayNumber` ignores the time of `from` and `to`. */
  checkDaySelectedStatus(day: CalendarDay, options?: CalendarOptions): void {
    const range = options?.selectedRange;
    if (!range) return;
    const [date, from, to] = [day.date, range.from, range.to].map(dayNumber);
    if (date === from || date === to) {
      day.isSelected = true;
      day.bottomTitle = CalendarDayUtils.getBottomTitle(day.date, date === from, options);
    } else {
      // Also works if an end lies outside the calendar: for 30 December to 5 January, a calendar
      // from January marks the 1st to the 4th here.
      day.isSelectedInRange = from < date && date < to;
    }
  }

  adjustWeeks(weekStart?: number): string[] {
    // Both results are new arrays, so callers can't change the shared list. Any value other than 1
    // puts Sunday first.
    const [sunday, ...others] = CALENDAR_WEEK_HEADERS;
    return weekStart === 1 ? [...others, sunday] : [sunday, ...others];
  }
}
