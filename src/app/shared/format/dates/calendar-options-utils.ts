/*
 * Builds the options for a calendar: selected days, selectable range, holiday names and the labels
 * of the first and last day. The flight variant only picks the mode, dates and labels, then
 * delegates to the general one. The callbacks run later, once for a given day, and use the range
 * fixed when the options were built.
 */
import type { CalendarOptions } from './calendar-options';
import { DateRange, isDateInRange } from './date-range';
import { DateValue, Dayjs, dayjs } from './dayjs';
import { CalendarPickMode, getHolidays, HolidayRecord } from './holiday-calendar';
import { chineseToday } from './timestamp-of';

/**
 * A function, because a constant would keep the day on which the app was started.
 */
const getYearFromNow = (): DateRange => ({
  from: chineseToday(),
  to: dayjs(chineseToday()).add(1, 'year'),
});

const findHoliday = (date: Dayjs): HolidayRecord | undefined =>
  getHolidays(date.year())[date.format('MM-DD')];

export const CalendarOptionsUtils = {
  prepareOptions(
    pickMode: CalendarPickMode,
    selectedDates: readonly DateValue[] = [],
    range: DateRange = getYearFromNow(),
    bottomTitleFunc?: CalendarOptions['bottomTitleFunc'],
  ): CalendarOptions {
    // Used only in range mode, and only if the caller passes no labels.
    const stayTitles = (_date: Dayjs, isStart: boolean) => (isStart ? '入住' : '离店');
    return {
      selectedRange: selectedDates.length
        ? { from: selectedDates[0], to: selectedDates[selectedDates.length - 1] }
        : undefined,
      pickMode,
      weekStart: 0,
      disabledFunc: date => !isDateInRange(date, range),
      topTitleFunc: date => findHoliday(date)?.name ?? '',
      // Separate from the name: a day can have a name, such as a make-up workday, without being a
      // day off.
      isHolidayFunc: date => findHoliday(date)?.holiday ?? false,
      bottomTitleFunc: bottomTitleFunc ?? (pickMode === CalendarPickMode.range ? stayTitles : undefined),
    };
  },
};

export const FlightCalendarOptionsUtils = {
  prepareCalendarOptions(
    dates: readonly DateValue[],
    isRoundTrip: boolean,
    range?: DateRange,
  ): CalendarOptions {
    const { prepareOptions } = CalendarOptionsUtils;
    // One-way trips keep only the first date, so the selection starts and ends on the same day. An
    // undefined `range` falls back to the year from today.
    return isRoundTrip
      ? prepareOptions(CalendarPickMode.range, dates, range, (_date, isStart) => (isStart ? '去程' : '返程'))
      : prepareOptions(CalendarPickMode.single, dates.slice(0, 1), range, () => '');
  },
};
