import { CommonUtils } from '../common-utils';
import { DateUtils } from './date-utils';
import { DateValue, dayjs } from './dayjs';
import { chineseToday } from './timestamp-of';

type OptionalDate = DateValue | null | undefined;

/** Formats a date, by default as "2024-03-05". Returns an empty text if the date is missing or invalid. */
export function dateText(date: OptionalDate, format = 'YYYY-MM-DD'): string {
  return DateUtils.getFormatDatetime(date, format);
}

/**
 * Returns the day that is this many days and years after today, as "YYYY-MM-DD". Today is the current day in
 * China.
 */
export const dayFromToday = (days: number, years = 0): string =>
  dateText(dayjs(chineseToday()).add(years, 'year').add(days, 'day'));

/**
 * Returns the time at which the guests of a hotel arrive at the latest. The gateway sends midnight as
 * "00:00", which is shown as "24:00".
 */
export const lastArrivalText = (time?: string): string =>
  time ? time.replace(/^00:00(:00)?$/, '24:00') : '23:59';

const nextDays = ['今天', '明天', '后天'];

/** Returns "今天", "明天", "后天" or the weekday. For places abroad, pass the current day there as `from`. */
export function dayWord(date: OptionalDate, from = chineseToday()): string {
  const day = date === null || date === undefined ? undefined : dayjs(date);
  if (!day?.isValid()) return '';
  const today = dayjs(from);
  // `diff` counts only whole days: from yesterday evening to the start of today it counts 0, which would give
  // "今天". So a date before today always gets its weekday.
  const word = day.isBefore(today) ? undefined : nextDays[day.diff(today, 'day')];
  return word ?? DateUtils.getWeekday(day);
}

/** Returns a text such as "12月27日 今天" or "12月31日 周四". */
export const dayAndWord = (date: OptionalDate, from?: string): string =>
  `${dateText(date, 'MMMDo')} ${dayWord(date, from)}`;

/** The number of nights of an order. Counts them if the gateway hasn't. */
export const nightsOf = (stay: { days?: number; checkInDate: string; checkOutDate: string }): number =>
  stay.days || DateUtils.daysDiff(dateText(stay.checkInDate), dateText(stay.checkOutDate));

/** Counts the calendar days of a trip, including the first and the last one. */
export function daysOfTrip(start: DateValue, end: DateValue): number {
  return CommonUtils.countCrossDays(start, dayjs(end).add(1, 'day'));
}

/** Returns the duration from start to end as a text. Empty if it is less than a minute. */
export function timeBetween(start: OptionalDate, end: OptionalDate, chinese = true): string {
  const minutes = start && end ? dayjs(end).diff(start, 'minute') : 0;
  if (!(minutes >= 1)) return '';
  return chinese ? `约${DateUtils.getFromatDuration(minutes)}` : DateUtils.getEnFromatDuration(minutes);
}

export interface TrainTimes {
  /** The departure time, "HH:mm". */
  readonly fromTime: string;
  /** The travel time in minutes. */
  readonly runTimeSpan: number | string;
}

/** Returns how many days after its departure the train arrives: 0 on the same day. */
export function trainCrossDays(train: TrainTimes | null | undefined, date: OptionalDate): number {
  const departure = dayjs(`${DateUtils.getYearMmDd(date)} ${train?.fromTime ?? ''}`);
  const arrival = departure.add(parseInt(String(train?.runTimeSpan), 10), 'minute');
  return CommonUtils.countCrossDays(departure, arrival);
}
