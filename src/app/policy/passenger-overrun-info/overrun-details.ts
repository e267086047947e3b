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
  return routes.flatMap((route, index): RouteOverrun[] => {
    if (!route.overrun) return [];
    const isLast = index === routes.length - 1;
    const label = routes.length > 1 ? (isLast ? '返程' : '去程') : '';
    // A route is one flight.
    const flight = route.segmentOverruns?.[0];
    if (!flight) return [{ index, label, warnings: [] }];
    const { compareHoursOverrun, compareHoursWarningMsg } = flight.compareHoursInfo ?? {};
    return [
      {
        index,
        label,
        compareHours: compareHoursOverrun ? compareHoursWarningMsg : undefined,
        offer: offers[index] ?? undefined,
        warnings: warningsOf(flight),
      },
    ];
  });
}
