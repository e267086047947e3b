import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';
import { injectToday } from '../dates/inject-today';

/** Not pure: a day is 今天 before midnight and a weekday after it. For a place abroad pass its current day. */
@Pipe({ name: 'formatDay', pure: false })
export class FormatDayPipe implements PipeTransform {
  private readonly chineseDay = injectToday();

  transform(date: DateValue | null | undefined, today = this.chineseDay()): string {
    return dayWord(date, today);
  }
}
