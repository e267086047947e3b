import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'formatDay' })
export class FormatDayPipe implements PipeTransform {
  transform(date: DateValue | null | undefined): string {
    return dayWord(date);
  }
}
