/*
 * Shows the time between two dates through timeBetween, in Chinese unless the template passes
 * false as the last argument.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { timeBetween } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'duration' })
export class DurationPipe implements PipeTransform {
  transform(start: DateValue | null | undefined, end: DateValue | null | undefined, chinese = true): string {
    return timeBetween(start, end, chinese);
  }
}
