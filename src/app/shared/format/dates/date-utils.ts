import { DateValue, Dayjs, dayjs } from './dayjs';
import { chineseToday } from './timestamp-of';

type OptionalDate = DateValue | null | undefined;

/**
 * Formats a date with a pattern such as "YYYY-MM-DD". Returns an empty text if the date is missing or
 * invalid.
 */
function getFormatDatetime(date: OptionalDate, format: string): string {
  const day = date ? dayjs(date) : undefined;
  return day?.isValid() ? day.format(format) : '';
}

const formatter = (format: string) => (date: OptionalDate) => getFormatDatetime(date, format);

/** Formats a duration in minutes with the given units. Hours or minutes that are 0 are left out. */
function formatDuration(
  minutes: number | string | null | undefined,
  hourUnit: string,
  minuteUnit: string,
): string {
  const total = Number(minutes);
  const hours = Math.floor(total / 60);
  const rest = total % 60;
  return (hours > 0 ? hours + hourUnit : '') + (rest > 0 ? rest + minuteUnit : '');
}

export const DateUtils = {
  getFormatDatetime,
  getYearWeekday: formatter('YYYY-MM-DD ddd'),
  getYearWeekdayTime: formatter('YYYY-MM-DD ddd HH:mm'),
  getHHmmFormatTime: formatter('HH:mm'),
  getNianYueRiTime: formatter('YYYY[年]MMMDo HH:mm'),
  getYearMmDd: formatter('YYYY-MM-DD'),
  getNianYueRiDate: formatter('YYYY[年]MMMDo'),
  getYueRi: formatter('MMMDo'),
  getWeekday: formatter('ddd'),
  getMmDdWeekday: formatter('MM-DD ddd'),

  getEnFromatDuration: (minutes: number) => formatDuration(minutes, 'h', 'm'),
  getFromatDuration: (minutes: number | string) => formatDuration(minutes, '小时', '分钟'),
  getShortFromatDuration: (minutes: number) => formatDuration(minutes, '时', '分'),

  /**
   * Returns `returnDate`, unless it is a day or more before the departure. In that case, returns the second
   * day after the departure.
   */
  getAdjustedReturnDate(departure: DateValue, returnDate: DateValue): Dayjs {
    return dayjs(departure).diff(returnDate, 'day') >= 1 ? dayjs(departure).add(2, 'day') : dayjs(returnDate);
  },

  /** On 5 March, "2024-03-05" already counts as past, but "2024-03-05 08:00" only from the next day on. */
  isPastDateString(date: OptionalDate): boolean {
    return !!date && !dayjs(chineseToday()).isBefore(date);
  },

  /** Despite its name, returns true if both dates are on the same day. */
  isAcrossDateString(a: OptionalDate, b: OptionalDate): boolean {
    return !!a && !!b && dayjs(a).isSame(b, 'day');
  },

  /** Returns the number of full days from start to end. Part of a day doesn't count. */
  daysDiff(start: OptionalDate, end: OptionalDate): number {
    return start && end ? dayjs(end).diff(start, 'day') : 0;
  },
};
