import dayjs from 'dayjs';
import 'dayjs/locale/zh-cn';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import dayOfYear from 'dayjs/plugin/dayOfYear';

dayjs.extend(advancedFormat);
dayjs.extend(dayOfYear);
dayjs.locale('zh-cn');

/**
 * Import Dayjs from this file, which sets Chinese as its language and adds the plugins that the app needs.
 */
export { dayjs };
export type { Dayjs } from 'dayjs';
export type DateValue = dayjs.Dayjs | Date | string | number;
