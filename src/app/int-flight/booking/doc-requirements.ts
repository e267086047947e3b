import { DocType } from '@app/core/constants/documents';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { type DocRequirements, docFaultOf } from '@app/shared/format/documents/travel-document';
import type { AvailableDocs, IntFlightPassengerDoc } from '../booking-records';
import type { IntFlightRouteRef, IntFlightSearchContext } from '../search-records';

/** Dates and flights of the booking. Passengers' documents must be valid for them. Dates are "YYYY-MM-DD". */
export interface Journey {
  readonly departureDate?: string;
  /** Day on which the last flight lands. */
  readonly lastDay?: string;
  readonly routes: readonly IntFlightRouteRef[];
}

export function journeyOf(context: IntFlightSearchContext | undefined): Journey {
  const days = context?.params.departureDates ?? [];
  const segments = context?.selectedFlights?.flatMap(({ route }) => route.segments) ?? [];
  return {
    departureDate: days[0],
    lastDay: segments[segments.length - 1]?.arrival.date ?? days[days.length - 1],
    routes: (context?.queryInfo ?? []).map(({ route }) => route),
  };
}

/**
 * Requirements for the documents of an international trip. A passport must be valid until 6 months after
 * `lastDay`, other documents only until `lastDay`. A passport is preferred.
 */
export const termsAbroad = (
  lastDay = chineseToday(),
  allowed: readonly string[] = [DocType.passport],
): DocRequirements => ({
  day: lastDay,
  passportMonths: 6,
  kinds: [allowed.filter(kind => kind === DocType.passport), allowed],
});

/**
 * Reads the allowed document types from a response. Undefined if the gateway doesn't know them; the passenger
 * then needs a passport.
 */
export const allowedDocsOf = (answer: AvailableDocs | null): string[] | undefined =>
  answer?.availableDocTypes?.length ? answer.availableDocTypes : undefined;

export const holdsAbroad = (
  { docType, docExpiredDate: expiredDate }: Pick<IntFlightPassengerDoc, 'docType' | 'docExpiredDate'>,
  lastDay: string | undefined,
): boolean => !!expiredDate && !docFaultOf({ docType, expiredDate }, {}, termsAbroad(lastDay));
