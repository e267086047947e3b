/*
 * Passes a number of minutes to DateUtils.getEnFromatDuration and shows the text it returns.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';

@Pipe({ name: 'durationFormat' })
export class DurationFormatPipe implements PipeTransform {
  transform(minutes: number): string {
    return DateUtils.getEnFromatDuration(minutes);
  }
}
