import type { IntFlightOffer, IntFlightSearchContext } from '../../search-records';

const fewestOf = (seats: readonly (number | undefined)[]): number | undefined => {
  const known = seats.flatMap(count => count || []);
  return known.length ? Math.min(...known) : undefined;
};

/** As many travellers as the fullest of its flights still takes; undefined where the gateway doesn't count seats. */
export const remainSeatsOf = (flight: IntFlightOffer | undefined): number | undefined =>
  fewestOf((flight?.route.segments ?? []).map(({ remainSeats }) => remainSeats));

/** What the next page starts from: the list of the return, or the fill order after the last trip. */
export function bookOffer(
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
