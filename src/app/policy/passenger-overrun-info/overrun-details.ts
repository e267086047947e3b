import { groupBy } from '@app/shared/format/group-by';
import type { FlightTravellerPolicyCheck, RecommendPriceInfo, SegmentOverrunInfo } from '../records';

/** A cheaper flight within the policy that the gateway offers, and what became of the offer. */
export interface RecommendedFare extends RecommendPriceInfo {
  /** True once the user has taken the offer, or it was sold out. */
  ignore?: boolean;
  /** The text to show once the offer is settled. */
  tips?: string;
}

/** The policy violations of some passengers on one route. */
export interface RouteOverrun {
  index: number;
  /** "去程" or "返程" above the first violations of a route; empty if there is only one route. */
  label: string;
  /** The names of these passengers; empty if they are all who violate the policy. */
  names: string;
  /** The warning about cheaper flights within some hours; the offer shows below it. */
  compareHours?: string;
  offer?: RecommendedFare;
  warnings: string[];
}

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
  // Each route is a single flight.
  const flight = route.segmentOverruns?.[0] ?? {};
  const { compareHoursOverrun, compareHoursWarningMsg } = flight.compareHoursInfo ?? {};
  return {
    compareHours: compareHoursOverrun ? compareHoursWarningMsg : undefined,
    warnings: warningsOf(flight),
  };
}

/** Colleagues of one rank mostly violate the same rules, which then show once; others show by name. */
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
    // The note of a settled offer shows even if nothing is violated any more.
    if (!parts.length) return offer?.ignore ? [{ index, label, names: '', offer, warnings: [] }] : [];
    // The offer is the same for all passengers, so it shows once.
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
