/*
 * Gives the number of days of a trip from its start and end, as daysOfTrip counts them.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { daysOfTrip } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'countDays' })
export class CountDaysPipe implements PipeTransform {
  transform(start: DateValue, end: DateValue): number {
    return daysOfTrip(start, end);
  }
}
