/*
 * Formats a number of minutes with `DateUtils` and puts "约" in front, marking it as approximate.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';

@Pipe({ name: 'timeSpan' })
export class TimeSpanPipe implements PipeTransform {
  transform(minutes: number | string): string {
    return `约${DateUtils.getFromatDuration(minutes)}`;
  }
}
