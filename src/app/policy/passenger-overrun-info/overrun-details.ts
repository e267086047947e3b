import { groupBy } from '@app/shared/format/group-by';
import type { FlightTravellerPolicyCheck, RecommendPriceInfo, SegmentOverrunInfo } from '../records';

/** A cheaper flight that the gateway recommends because the chosen one violates the policy. */
export interface RecommendedFare extends RecommendPriceInfo {
  /**
   * True after the user has switched to this cheaper flight, or has tried to and the flight was sold out. The
   * policy check then no longer warns of cheaper flights.
   */
  ignore?: boolean;
  /**
   * Set after the user has tried to switch from the chosen flight to this cheaper one. Says whether that
   * worked: "最低价已售完，按原航班预订" means that the cheaper flight was sold out, so the chosen one is
   * kept.
   */
  tips?: string;
}

/** The policy violations that some passengers have in common on one route (outbound or return). */
export interface RouteOverrun {
  index: number;
  /**
   * The heading "去程" or "返程" of a round trip. Empty for a one-way trip. If passengers violate different
   * rules on the same route, the route has a `RouteOverrun` for each group of passengers. Only the first one
   * has the heading, so that the page shows it once.
   */
  label: string;
  /**
   * The names of the passengers with these violations. Empty if all passengers who violate the policy have
   * the same violations.
   */
  names: string;
  /** The gateway's warning that there are cheaper flights at about the same time. */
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
  // A domestic route has no connecting flights, so its first segment is the whole route.
  const flight = route.segmentOverruns?.[0] ?? {};
  const { compareHoursOverrun, compareHoursWarningMsg } = flight.compareHoursInfo ?? {};
  return {
    compareHours: compareHoursOverrun ? compareHoursWarningMsg : undefined,
    warnings: warningsOf(flight),
  };
}

/** Groups passengers with the same violations, so that each warning is shown only once. */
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
      const violation = violationOf(people[0], index);
      return violation ? [{ ...violation, names: people.length < broken.length ? namesOf(people) : '' }] : [];
    });
    // Each part is for a group of passengers with the same violations. The recommended flight is the same for
    // all groups, so show it only once: below the first warning that there are cheaper flights.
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
