import type { IntFlightOffer, IntFlightSearchContext } from '../../search-records';

/** As many travellers as the fullest of its flights still takes. */
export const remainSeatsOf = (flight: IntFlightOffer | undefined): number =>
  Math.min(...(flight?.route.segments ?? []).map(({ remainSeats }) => remainSeats));

/** What the next page starts from: the list of the return, or the fill order after the last trip. */
export function bookOffer(
  data: IntFlightSearchContext,
  remainSeats: number,
): { isLast: boolean; context: IntFlightSearchContext } {
  const isLast = !data.isRoundTrip || data.tripIndex > 0;
  return {
    isLast,
    context: {
      ...structuredClone(data),
      remainSeats: Math.min(data.remainSeats || Infinity, remainSeats),
      tripIndex: data.tripIndex + (isLast ? 0 : 1),
    },
  };
}
