import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';
import { injectToday } from '../dates/inject-today';

/**
 * Shows a date as "今天", "明天", "后天" or weekday. Not pure, since the text changes at midnight. For places
 * abroad, pass the current day there.
 */
@Pipe({ name: 'formatDay', pure: false })
export class FormatDayPipe implements PipeTransform {
  private readonly chineseDay = injectToday();

  transform(date: DateValue | null | undefined, today = this.chineseDay()): string {
    return dayWord(date, today);
  }
}
