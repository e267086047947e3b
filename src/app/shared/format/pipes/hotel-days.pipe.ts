/*
 * Gives the days between check-in and check-out through DateUtils.daysDiff; either date may be
 * null, as before a choice.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'hotelDays' })
export class HotelDaysPipe implements PipeTransform {
  transform(checkIn: DateValue | null | undefined, checkOut: DateValue | null | undefined): number {
    return DateUtils.daysDiff(checkIn, checkOut);
  }
}
