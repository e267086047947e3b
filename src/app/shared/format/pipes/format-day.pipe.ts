import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';
import { injectToday } from '../dates/inject-today';
import { phoneToday } from '../dates/moment-of';

/** Not pure: the same day is 今天 before midnight and a weekday after it. */
@Pipe({ name: 'formatDay', pure: false })
export class FormatDayPipe implements PipeTransform {
  private readonly chineseDay = injectToday();
  private readonly phoneDay = injectToday(phoneToday);

  transform(date: DateValue | null | undefined, place?: 'abroad'): string {
    return dayWord(date, place ? this.phoneDay() : this.chineseDay());
  }
}
