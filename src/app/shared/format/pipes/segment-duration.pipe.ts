/*
 * Shows the time between a segment and the previous one, calculated by layoverByDateTime and
 * written by DateUtils.getEnFromatDuration.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { DateUtils } from '../dates/date-utils';
import { layoverByDateTime, RouteSegment } from '../flight/flight-routes';

@Pipe({ name: 'segmentDuration' })
export class SegmentDurationPipe implements PipeTransform {
  transform(segment: RouteSegment, previous: RouteSegment): string {
    return DateUtils.getEnFromatDuration(layoverByDateTime(segment, previous));
  }
}
