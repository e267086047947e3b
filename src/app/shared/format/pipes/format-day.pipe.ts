import { Pipe, PipeTransform } from '@angular/core';
import { dayWord } from '../day-text';
import type { DateValue } from '../dayjs';

@Pipe({ name: 'formatDay' })
export class FormatDayPipe implements PipeTransform {
  transform(date: DateValue | null | undefined): string {
    return dayWord(date);
  }
}
