/*
 * Passes a number of minutes to DateUtils.getShortFromatDuration and shows the text it returns.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';

@Pipe({ name: 'durationShort' })
export class DurationShortPipe implements PipeTransform {
  transform(minutes: number): string {
    return DateUtils.getShortFromatDuration(minutes);
  }
}
