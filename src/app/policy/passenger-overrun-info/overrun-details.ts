import { groupBy } from '@app/shared/format/group-by';
import type { FlightTravellerPolicyCheck, RecommendPriceInfo, SegmentOverrunInfo } from '../records';

/** A cheaper flight within the policy, as the page keeps it. */
export interface RecommendedFare extends RecommendPriceInfo {
  /** Settled: taken, or found sold out. */
  ignore?: boolean;
  /** What to say once it is settled. */
  tips?: string;
}

/** What some passengers break on one route. */
export interface RouteOverrun {
  index: number;
  /** "去程" or "返程", above the first part of what a route breaks; empty for the only route. */
  label: string;
  /** Who does; empty when it is everybody who breaks the policy at all. */
  names: string;
  /** What the compared hours allow: the offer belongs below it. */
  compareHours?: string;
  offer?: RecommendedFare;
  warnings: string[];
}

/** The names of passengers in one text. */
export const namesOf = (checks: readonly FlightTravellerPolicyCheck[]): string =>
  checks
    .map(({ passenger }) => passenger?.travellerName)
    .filter(Boolean)
    .join(',');

function warningsOf(flight: SegmentOverrunInfo): string[] {
  const { curFlightLowPriceInfo, discountInfo, preDaysInfo, twoCabinInfo, departureTimeLimitInfo } = flight;
  const rules: [isBroken: boolean | undefined, text: string | undefined][] = [
    [curFlightLowPriceInfo?.curFlightLowestOverrun, curFlightLowPriceInfo?.curFlightLowestWarningMsg],
    [discountInfo?.discountOverrun, discountInfo?.discountWarningMsg],
    [preDaysInfo?.preDaysOverrun, preDaysInfo?.preDaysWarningMsg],
    [twoCabinInfo?.twoCabinOverrun, twoCabinInfo?.twoCabinWarningMsg],
    [departureTimeLimitInfo?.departureTimeLimitOverrun, departureTimeLimitInfo?.departureTimeLimitWarningMsg],
  ];
  return rules.flatMap(([isBroken, text]) => (isBroken && text ? [text] : []));
}

function violationOf(check: FlightTravellerPolicyCheck, index: number) {
  const route = check.routeOverruns?.[index];
  if (!route?.overrun) return undefined;
  // A route is one flight.
  const flight = route.segmentOverruns?.[0] ?? {};
  const { compareHoursOverrun, compareHoursWarningMsg } = flight.compareHoursInfo ?? {};
  return {
    compareHours: compareHoursOverrun ? compareHoursWarningMsg : undefined,
    warnings: warningsOf(flight),
  };
}

/** Colleagues of one rank mostly break the same, which is told once; others have their names above what they break. */
export function overrunDetails(
  checks: readonly FlightTravellerPolicyCheck[],
  offers: readonly (RecommendedFare | null | undefined)[],
): RouteOverrun[] {
  const broken = checks.filter(({ overrun }) => overrun);
  const count = Math.max(offers.length, ...broken.map(({ routeOverruns = [] }) => routeOverruns.length));
  return Array.from({ length: count }, (_, index) => index).flatMap((index): RouteOverrun[] => {
    const isLast = index === count - 1;
    const label = count > 1 ? (isLast ? '返程' : '去程') : '';
    const offer = offers[index] ?? undefined;
    const alike = groupBy(broken, check => JSON.stringify(violationOf(check, index)));
    const parts = [...alike.values()].flatMap(people => {
      const breach = violationOf(people[0], index);
      return breach ? [{ ...breach, names: people.length < broken.length ? namesOf(people) : '' }] : [];
    });
    // What became of an offer is told also when nothing is broken any more.
    if (!parts.length) return offer?.ignore ? [{ index, label, names: '', offer, warnings: [] }] : [];
    // It is the same for all passengers.
    const offerAt = Math.max(
      0,
      parts.findIndex(({ compareHours }) => compareHours),
    );
    return parts.map((part, at) => ({
      index,
      label: at ? '' : label,
      ...part,
      offer: at === offerAt ? offer : undefined,
    }));
  });
}
