/*
 * Describes the route of a flight and works out its times on the ground and in total. The duration
 * texts build on `groundMinutes`, which adds the stops within segments to the layovers between
 * neighbouring segments. The segments must therefore be in travel order. Missing routes, times or
 * durations count as nothing or as 0 minutes.
 */
import type { FlightStop } from '@app/flight/shared/flight-records';
import { DateUtils } from '../dates/date-utils';
import { dayjs } from '../dates/dayjs';

export interface SegmentEnd {
  /** "YYYY-MM-DD HH:mm" */
  readonly dateTime?: string;
  readonly date?: string;
  readonly time?: string;
  readonly cityName?: string;
}

export interface RouteSegment {
  readonly segmentId?: string | number;
  readonly departure: SegmentEnd;
  readonly arrival: SegmentEnd;
  /** The flight time in minutes. */
  readonly duration?: number;
  readonly stops?: readonly FlightStop[] | null;
}

export interface FlightRoute {
  readonly segments?: readonly RouteSegment[] | null;
}

export interface FlightWithRoute {
  readonly route?: FlightRoute | null;
}

/** Returns a text such as "2024-03-05  上海-纽约(中转东京)". */
export function routeText(route: FlightRoute | null | undefined): string {
  const segments = route?.segments ?? [];
  const first = segments[0];
  const last = segments[segments.length - 1];
  if (!first) return '';
  // Both the arrival and the next departure are collected, because a transfer can change cities.
  // The Set merges equal names: 上海-东京 and 东京-纽约 add 东京 twice but show it once.
  const transfers = new Set<string | undefined>();
  segments.forEach((segment, index) => {
    if (index > 0) transfers.add(segment.departure.cityName);
    if (index < segments.length - 1) transfers.add(segment.arrival.cityName);
  });
  const cities = [...transfers].filter(city => !!city).join(',');
  const date = (first.departure.dateTime ?? '').split(' ')[0];
  const ends = `${first.departure.cityName ?? ''}-${last.arrival.cityName ?? ''}`;
  return `${date}  ${ends}${cities && `(中转${cities})`}`;
}

function minutesBetween(a: string, b: string): number {
  // An unreadable time makes the difference NaN, which `|| 0` turns into 0, so one bad time can't
  // spoil a sum. `Math.abs` makes the order of the arguments irrelevant.
  return Math.abs(dayjs(a).diff(b, 'minute')) || 0;
}

export function layoverByDateTime(segment: RouteSegment, previous: RouteSegment): number {
  return minutesBetween(previous.arrival.dateTime ?? '', segment.departure.dateTime ?? '');
}

const localTime = (end: SegmentEnd) => `${end.date ?? ''} ${end.time ?? ''}`;

/**
 * Reads `date` and `time`, while `layoverByDateTime` reads `dateTime`; use the one whose fields
 * the segments have.
 */
export function layover(segment: RouteSegment, previous: RouteSegment): number {
  return minutesBetween(localTime(previous.arrival), localTime(segment.departure));
}

/**
 * Returns the minutes that a route spends on the ground: transfers between flights and intermediate stops.
 */
export function groundMinutes(segments: readonly RouteSegment[]): number {
  return segments.reduce((sum, segment, index) => {
    const stops = (segment.stops ?? []).reduce((stay, stop) => stay + (Number(stop.stayTime) || 0), 0);
    // The layover belongs to the later segment, so the first one adds none. A stop of 40 minutes
    // in the first segment and a layover of 90 before the second give 130.
    return sum + stops + (index > 0 ? layover(segment, segments[index - 1]) : 0);
  }, 0);
}

export function stayDurationText(flight: FlightWithRoute | null | undefined): string {
  return `${DateUtils.getEnFromatDuration(groundMinutes(flight?.route?.segments ?? []))} `;
}

export function totalDurationText(flight: FlightWithRoute | null | undefined): string {
  const segments = flight?.route?.segments ?? [];
  const flying = segments.reduce((sum, segment) => sum + (Number(segment.duration) || 0), 0);
  // Adding up durations avoids subtracting the first departure from the last arrival, which may be
  // local times of different zones. The text ends with a space.
  return `${DateUtils.getEnFromatDuration(flying + groundMinutes(segments))} `;
}

export interface OrderWithRoutes<Segment> {
  readonly routes?: readonly { readonly segments?: readonly Segment[] }[] | null;
}

/** Finds a flight segment by its id in all routes of an order. */
export function findSegment<Segment extends { readonly segmentId?: string | number }>(
  id: string | number | null | undefined,
  order: OrderWithRoutes<Segment> | null | undefined,
): Segment | undefined {
  // The comparison is strict, so the id '7' doesn't find a segment with the id 7. An empty id or 0
  // finds nothing.
  return id
    ? order?.routes?.flatMap(route => route.segments ?? []).find(segment => segment.segmentId === id)
    : undefined;
}
