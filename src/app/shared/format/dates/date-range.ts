import { DateValue, dayjs } from './dayjs';

export interface DateRange {
  from: DateValue;
  to: DateValue;
}

/** A number for each calendar day: comparing these is far cheaper than the date library's comparison. */
export function dayNumber(date: DateValue): number {
  const day = dayjs(date);
  return day.year() * 10_000 + day.month() * 100 + day.date();
}

/** Both ends belong to the range; without a range every day does. */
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
