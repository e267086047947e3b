import type { IntFlightOffer, IntFlightSearchContext } from '../../search-records';

const fewestOf = (seats: readonly (number | undefined)[]): number | undefined => {
  const known = seats.flatMap(count => count || []);
  return known.length ? Math.min(...known) : undefined;
};

/**
 * The number of seats left on the fullest flight of an offer. Undefined if the gateway sends no numbers of
 * seats.
 */
export const remainSeatsOf = (flight: IntFlightOffer | undefined): number | undefined =>
  fewestOf((flight?.route.segments ?? []).map(({ remainSeats }) => remainSeats));

/**
 * Returns the search data for the page that opens after the user has chosen an offer. `isLast` is true if
 * that is the booking form, and false if it is the list of return flights.
 */
export function nextPageContext(
  data: IntFlightSearchContext,
  remainSeats: number | undefined,
): { isLast: boolean; context: IntFlightSearchContext } {
  const isLast = !data.isRoundTrip || data.tripIndex > 0;
  return {
    isLast,
    context: {
      ...structuredClone(data),
      remainSeats: fewestOf([data.remainSeats, remainSeats]),
      tripIndex: data.tripIndex + (isLast ? 0 : 1),
    },
  };
}
