import { DateValue, dayjs } from './dayjs';

export interface DateRange {
  from: DateValue;
  to: DateValue;
}

/** Orders calendar days as plain numbers: far cheaper than the date library's own comparison by day. */
export function dayNumber(date: DateValue): number {
  const day = dayjs(date);
  return day.year() * 10_000 + day.month() * 100 + day.date();
}

/** Compares calendar days; both ends belong to the range, and no range means any day. */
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
