/*
 * Finds a segment of an order by its id through findSegment, and keeps the caller's own segment
 * type in the result.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { findSegment, OrderWithRoutes } from '../flight/flight-routes';

@Pipe({ name: 'segment' })
export class SegmentPipe implements PipeTransform {
  transform<Segment extends { readonly segmentId?: string | number }>(
    id: string | number | null | undefined,
    order: OrderWithRoutes<Segment> | null | undefined,
  ): Segment | undefined {
    return findSegment(id, order);
  }
}
