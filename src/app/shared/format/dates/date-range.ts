import { DateValue, dayjs } from './dayjs';

export interface DateRange {
  from: DateValue;
  to: DateValue;
}

/** Converts a day to a number, because comparing numbers is much faster than comparing Dayjs dates. */
export function dayNumber(date: DateValue): number {
  const day = dayjs(date);
  return day.year() * 10_000 + day.month() * 100 + day.date();
}

/**
 * Whether the range contains the day. The first and the last day belong to the range. Without a range,
 * returns true.
 */
export function isDateInRange(date: DateValue, range?: DateRange | null): boolean {
  if (!range) {
    return true;
  }
  const day = dayNumber(date);
  return dayNumber(range.from) <= day && day <= dayNumber(range.to);
}

export function isWeekend(date: DateValue): boolean {
  return dayjs(date).day() % 6 === 0;
}
