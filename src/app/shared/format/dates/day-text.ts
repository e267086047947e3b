import { CommonUtils } from '../common-utils';
import { DateUtils } from './date-utils';
import { DateValue, dayjs } from './dayjs';
import { chineseToday } from './timestamp-of';

type OptionalDate = DateValue | null | undefined;

/** Empty without a readable date. */
export function dateText(date: OptionalDate, format = 'YYYY-MM-DD'): string {
  return DateUtils.getFormatDatetime(date, format);
}

/** A day as "YYYY-MM-DD", counted from the current day in China. */
export const dayFromToday = (days: number, years = 0): string =>
  dateText(dayjs(chineseToday()).add(years, 'year').add(days, 'day'));

/** Until when a hotel keeps a room on the arrival day. 00:00 is the end of that day, so it shows as 24:00. */
export const lastArrivalText = (time?: string): string =>
  time ? time.replace(/^00:00(:00)?$/, '24:00') : '23:59';

const nextDays = ['今天', '明天', '后天'];

/** 今天, 明天, 后天 or the weekday. `from` is the current day, which may differ abroad. */
export function dayWord(date: OptionalDate, from = chineseToday()): string {
  const day = date === null || date === undefined ? undefined : dayjs(date);
  if (!day?.isValid()) return '';
  const today = dayjs(from);
  // Yesterday evening is less than a whole day ago, so `diff` would return 0, which means today.
  const word = day.isBefore(today) ? undefined : nextDays[day.diff(today, 'day')];
  return word ?? DateUtils.getWeekday(day);
}

/** "12月27日 今天", or with the weekday. */
export const dayAndWord = (date: OptionalDate, from?: string): string =>
  `${dateText(date, 'MMMDo')} ${dayWord(date, from)}`;

/** The calendar days of a stay or trip, the first and the last included. */
export function daysOfTrip(start: DateValue, end: DateValue): number {
  return CommonUtils.countCrossDays(start, dayjs(end).add(1, 'day'));
}

/** The time from start to end; empty for less than a minute. */
export function timeBetween(start: OptionalDate, end: OptionalDate, chinese = true): string {
  const minutes = start && end ? dayjs(end).diff(start, 'minute') : 0;
  if (!(minutes >= 1)) return '';
  return chinese ? `约${DateUtils.getFromatDuration(minutes)}` : DateUtils.getEnFromatDuration(minutes);
}

export interface TrainTimes {
  /** Departure, "HH:mm". */
  readonly fromTime: string;
  /** Running time in minutes. */
  readonly runTimeSpan: number | string;
}

/** How many days after its departure a train arrives. */
export function trainCrossDays(train: TrainTimes | null | undefined, date: OptionalDate): number {
  const departure = dayjs(`${DateUtils.getYearMmDd(date)} ${train?.fromTime ?? ''}`);
  const arrival = departure.add(parseInt(String(train?.runTimeSpan), 10), 'minute');
  return CommonUtils.countCrossDays(departure, arrival);
}
