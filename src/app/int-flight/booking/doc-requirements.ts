import { DocType } from '@app/core/constants/documents';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { type DocRequirements, docFaultOf } from '@app/shared/format/documents/travel-document';
import type { AvailableDocs, IntFlightPassengerDoc } from '../booking-records';
import type { IntFlightRouteRef, IntFlightSearchContext } from '../search-records';

/** First and last day of the booked flights, "YYYY-MM-DD". Passengers' documents must be valid for them. */
export interface JourneyDays {
  readonly departureDate?: string;
  /** Day on which the last flight lands. */
  readonly lastDay?: string;
}

export interface Journey extends JourneyDays {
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
 * Requirements for the documents of an international trip. All must be valid until the last day, and a passport
 * also until 6 months after the first one. A passport is preferred.
 */
export const docRequirementsAbroad = (
  { departureDate = chineseToday(), lastDay = departureDate }: JourneyDays,
  allowed: readonly string[] = [DocType.passport],
): DocRequirements => ({
  day: lastDay,
  passportDay: DateUtils.getYearMmDd(dayjs(departureDate).add(6, 'month')),
  kinds: [allowed.filter(kind => kind === DocType.passport), allowed],
});

/**
 * Reads the allowed document types from a response. Undefined if the gateway doesn't know them; the passenger
 * then needs a passport.
 */
export const allowedDocsOf = (answer: AvailableDocs | null): string[] | undefined =>
  answer?.availableDocTypes?.length ? answer.availableDocTypes : undefined;

export const isDocValidAbroad = (
  { docType, docExpiredDate: expiredDate }: Pick<IntFlightPassengerDoc, 'docType' | 'docExpiredDate'>,
  days: JourneyDays,
): boolean => !!expiredDate && !docFaultOf({ docType, expiredDate }, {}, docRequirementsAbroad(days));
