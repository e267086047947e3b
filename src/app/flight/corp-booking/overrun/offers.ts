import type { RecommendedFare } from '@app/policy/passenger-overrun-info/overrun-details';
import type { FlightTravellerPolicyCheck } from '@app/policy/records';
import type { FlightBookingRequest, OverrunReasonTexts } from '../../shared/booking-records';

/** A cheaper flight that the travel policy allows, and whether the user has switched to it. */
export interface LowPriceOffer extends RecommendedFare {
  /** Whether the trip now uses this flight. */
  selected?: boolean;
}
export type Offers = readonly (LowPriceOffer | undefined)[];

/**
 * Returns the cheaper flight that the gateway offers for each route, or `undefined` for a route without an
 * offer. All passengers get the same offer.
 */
export function offersOf(checks: readonly FlightTravellerPolicyCheck[], tripCount: number): Offers {
  return Array.from({ length: tripCount }, (_, trip) =>
    checks
      .map(check => check.routeOverruns?.[trip]?.segmentOverruns?.[0]?.recommendPriceInfo)
      // Without a cheaper flight, the gateway may send an empty record.
      .filter(offer => !!offer?.flightId)
      .at(-1),
  );
}

/**
 * The user has chosen an expensive flight, and the page offers a cheaper one. If the user accepts, the offer
 * gets the mark `ignore`, even if the cheaper flight turns out to be sold out. Returns true if the offers for
 * all routes have this mark: the user then needn't give a reason for the high price.
 */
export const isLowPriceDone = (offers: Offers): boolean => offers.every(offer => offer?.ignore);

/**
 * Returns the order request with the cheaper flights to which the user has switched, and the reasons for the
 * policy violations.
 */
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
