/*
 * Formats a date through dateText, as year, month and day if the template gives no format.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { dateText } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'formatDate' })
export class FormatDatePipe implements PipeTransform {
  transform(date: DateValue | null | undefined, format = 'YYYY-MM-DD'): string {
    return dateText(date, format);
  }
}
