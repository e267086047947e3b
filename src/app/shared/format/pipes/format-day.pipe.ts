import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';
import { phoneToday } from '../dates/moment-of';

@Pipe({ name: 'formatDay' })
export class FormatDayPipe implements PipeTransform {
  transform(date: DateValue | null | undefined, place?: 'abroad'): string {
    return dayWord(date, place && phoneToday());
  }
}
