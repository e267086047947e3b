import type { RecommendedFare } from '@app/policy/passenger-overrun-info/overrun-details';
import type { FlightTravellerPolicyCheck } from '@app/policy/records';
import type { FlightBookingRequest, OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations } from '../../shared/policy-violations';

/** A cheaper flight within the policy, and what became of it. */
export interface LowPriceOffer extends RecommendedFare {
  /** The trip now goes with this flight. */
  selected?: boolean;
}
export type Offers = readonly (LowPriceOffer | undefined)[];

/** By trip; the offers are the same for all passengers. Without a cheaper flight, the offer may be an empty record. */
export function offersOf(checks: readonly FlightTravellerPolicyCheck[], tripCount: number): Offers {
  return Array.from({ length: tripCount }, (_, trip) =>
    checks
      .map(check => check.routeOverruns?.[trip]?.segmentOverruns?.[0]?.recommendPriceInfo)
      .filter(offer => !!offer?.flightId)
      .at(-1),
  );
}

/** Whether the lowest price needs no reason any more: every trip had an offer, and each has been dealt with. */
export const isLowPriceDone = (offers: Offers): boolean => offers.every(offer => offer?.ignore);

/** Only those that a breach still asks for: a cheaper flight may have ended the others. */
export const reasonsFor = (
  violations: PolicyViolations,
  reasons: OverrunReasonTexts,
): OverrunReasonTexts => ({
  ...(violations.isLowPriceViolation && { lowPriceReasonText: reasons.lowPriceReasonText }),
  ...(violations.isPreDaysViolation && { preDaysReasonText: reasons.preDaysReasonText }),
  ...(violations.isDepartureTimeLimit && {
    departureTimeLimitReasonText: reasons.departureTimeLimitReasonText,
  }),
  ...(violations.isDiscountViolation && { overrunDiscountReasonText: reasons.overrunDiscountReasonText }),
});

/** The order with the flights that were taken instead, and the reasons for those that were kept. */
export function requestWith(
  request: FlightBookingRequest,
  offers: Offers,
  reasons: OverrunReasonTexts,
): FlightBookingRequest {
  return {
    ...request,
    routes: request.routes.map((route, trip) => {
      const offer = offers[trip];
      if (!offer) return route;
      const { selected, ignore, bunkId, flightId, flightsId } = offer;
      const [segment, ...others] = route.segments;
      const flown = {
        ...segment,
        ...(selected && { bunkId, flightId, flightsId }),
        ignoreOverrunCheckForRecommendPrice: !!ignore,
      };
      return { ...route, segments: [flown, ...others] };
    }),
    passengers: request.passengers.map(passenger => ({ ...passenger, ...reasons })),
  };
}
