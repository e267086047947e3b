import type { FlightTravellerPolicyCheck, RecommendPriceInfo, SegmentOverrunInfo } from '../records';

/** A cheaper flight within the policy, as the page keeps it. */
export interface RecommendedFare extends RecommendPriceInfo {
  /** Settled: taken, or found sold out. */
  ignore?: boolean;
  /** What to say once it is settled. */
  tips?: string;
}

export interface RouteOverrun {
  index: number;
  /** "去程" or "返程"; empty for the only route. */
  label: string;
  /** What the compared hours allow: the offer belongs below it. */
  compareHours?: string;
  offer?: RecommendedFare;
  warnings: string[];
}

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

/** The verdicts are alike for all passengers: those of the first who breaks the policy stand for them. */
export function overrunDetails(
  checks: readonly FlightTravellerPolicyCheck[],
  offers: readonly (RecommendedFare | null | undefined)[],
): RouteOverrun[] {
  const routes = checks.find(check => check.overrun)?.routeOverruns ?? [];
  const count = Math.max(routes.length, offers.length);
  return Array.from({ length: count }, (_, index) => index).flatMap((index): RouteOverrun[] => {
    const route = routes[index];
    const offer = offers[index] ?? undefined;
    // What became of an offer is told also when nothing is broken any more.
    if (!route?.overrun && !offer?.ignore) return [];
    const isLast = index === count - 1;
    const label = count > 1 ? (isLast ? '返程' : '去程') : '';
    // A route is one flight.
    const flight = route?.overrun && route.segmentOverruns?.[0];
    if (!flight) return [{ index, label, offer, warnings: [] }];
    const { compareHoursOverrun, compareHoursWarningMsg } = flight.compareHoursInfo ?? {};
    return [
      {
        index,
        label,
        compareHours: compareHoursOverrun ? compareHoursWarningMsg : undefined,
        offer,
        warnings: warningsOf(flight),
      },
    ];
  });
}
