import dayjs from 'dayjs';
import 'dayjs/locale/zh-cn';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import dayOfYear from 'dayjs/plugin/dayOfYear';

dayjs.extend(advancedFormat);
dayjs.extend(dayOfYear);
dayjs.locale('zh-cn');

/** The date library as the app uses it: Chinese names, "Do" and the day of the year. Import it from here. */
export { dayjs };
export type { Dayjs } from 'dayjs';
/** All that the date library can read: its own value, a Date, a date text or milliseconds. */
export type DateValue = dayjs.Dayjs | Date | string | number;
