import { dateText } from '@app/shared/format/dates/day-text';
import { dayjs } from '@app/shared/format/dates/dayjs';

const daysAfter = (date: string, days: number): string => dateText(dayjs(date).add(days, 'day'));

/** Returns the dates of the last search, or new ones if one of them has passed. */
export function currentTripDates(stored: readonly string[] | undefined, today: string): string[] {
  const isCurrent = !!stored?.length && stored.every(date => date >= today);
  const dates = isCurrent ? [...stored] : [daysAfter(today, 2), daysAfter(today, 4)];
  return dates.length === 1 ? [...dates, daysAfter(dates[0], 3)] : dates;
}
