import { dayFromToday } from '@app/shared/format/dates/day-text';
import { dayjs } from '@app/shared/format/dates/dayjs';

/** Taken when they are needed: the app may stay open overnight. */
const defaultTripDates = (): string[] => [dayFromToday(2), dayFromToday(4)];

/** The dates of the last search, unless one of them has passed. */
export function keptTripDates(stored: readonly string[] | undefined): string[] {
  const today = dayFromToday(0);
  const dates = stored?.length && stored.every(date => date >= today) ? [...stored] : defaultTripDates();
  return dates.length === 1 ? [...dates, dayjs(dates[0]).add(3, 'day').format('YYYY-MM-DD')] : dates;
}
