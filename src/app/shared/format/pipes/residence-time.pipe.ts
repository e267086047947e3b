/*
 * Shows the layover between a segment and the previous one, as layover calculates it and
 * DateUtils.getEnFromatDuration writes it.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';
import { layover, RouteSegment } from '../flight/flight-routes';

@Pipe({ name: 'residenceTime' })
export class ResidenceTimePipe implements PipeTransform {
  transform(segment: RouteSegment, previous: RouteSegment): string {
    return DateUtils.getEnFromatDuration(layover(segment, previous));
  }
}
