import { DateValue, Dayjs, dayjs } from './dayjs';
import { chineseToday } from './timestamp-of';

type OptionalDate = DateValue | null | undefined;

/** Empty without a readable date. */
function getFormatDatetime(date: OptionalDate, format: string): string {
  const day = date ? dayjs(date) : undefined;
  return day?.isValid() ? day.format(format) : '';
}

const formatter = (format: string) => (date: OptionalDate) => getFormatDatetime(date, format);

/** Parts of 0 are left out, so 0 minutes give the empty text. */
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

  /** If the return is a whole day or more before the departure, moves it to two days after the departure. */
  getAdjustedReturnDate(departure: DateValue, returnDate: DateValue): Dayjs {
    return dayjs(departure).diff(returnDate, 'day') >= 1 ? dayjs(departure).add(2, 'day') : dayjs(returnDate);
  },

  /** Today without a time counts as past. */
  isPastDateString(date: OptionalDate): boolean {
    return !!date && !dayjs(chineseToday()).isBefore(date);
  },

  /** Whether both fall on the same calendar day. */
  isAcrossDateString(a: OptionalDate, b: OptionalDate): boolean {
    return !!a && !!b && dayjs(a).isSame(b, 'day');
  },

  /** Whole days from start to end, cut toward zero. */
  daysDiff(start: OptionalDate, end: OptionalDate): number {
    return start && end ? dayjs(end).diff(start, 'day') : 0;
  },
};
