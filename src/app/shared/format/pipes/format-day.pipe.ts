import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';
import { injectToday } from '../dates/inject-today';

/**
 * Shows a date as "今天", "明天", "后天" or the weekday. For a place abroad, pass the current day there as `today`.
 * The pipe isn't pure, because its text changes at midnight while the date stays the same.
 */
@Pipe({ name: 'formatDay', pure: false })
export class FormatDayPipe implements PipeTransform {
  private readonly chineseDay = injectToday();

  transform(date: DateValue | null | undefined, today = this.chineseDay()): string {
    return dayWord(date, today);
  }
}
