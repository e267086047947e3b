import { DateValue, dayjs } from './dayjs';

export interface DateRange {
  from: DateValue;
  to: DateValue;
}

/** Compares calendar days; both ends belong to the range, and no range means any day. */
export function isDateInRange(date: DateValue, range?: DateRange | null): boolean {
  if (!range) {
    return true;
  }
  const day = dayjs(date);
  return !day.isBefore(range.from, 'day') && !day.isAfter(range.to, 'day');
}

export function isWeekend(date: DateValue): boolean {
  return [0, 6].includes(dayjs(date).day());
}
