import { dateText } from '@app/shared/format/dates/day-text';
import type { BunkInfo, FlightInfo } from '../shared/flight-records';
import type { FlightOperationParams, FlightOrderSegment } from '../shared/order-records';

/** The flight of the ticket that is being changed. */
export const ticketSegmentOf = (change: Pick<FlightOperationParams, 'routes'>): FlightOrderSegment =>
  change.routes[0].segments[0];

const isFrom =
  (source: string) =>
  (bunk: BunkInfo): boolean =>
    bunk.priceSource?.toUpperCase() === source;
const cabinsOf = (flights: readonly FlightInfo[]): BunkInfo[] => flights.flatMap(({ bunks }) => bunks ?? []);

/**
 * Leaves out the fares of the outside agency "QUNAR" if our own agency ("IBEPLUS") sells any of the flights.
 */
function withoutOtherAgency(flights: readonly FlightInfo[]): FlightInfo[] {
  const cabins = cabinsOf(flights);
  if (!cabins.some(isFrom('IBEPLUS')) || !cabins.some(isFrom('QUNAR'))) return [...flights];
  return flights.map(flight => ({
    ...flight,
    bunks: flight.bunks?.filter(bunk => !isFrom('QUNAR')(bunk)),
  }));
}

/**
 * Returns the flights and cabins to which a ticket may be changed: those of the same airline that cost at
 * least as much as the ticket. The fare that the passenger already has is left out: the same flight and cabin
 * at the same price.
 */
export function filterForChange(
  flights: readonly FlightInfo[],
  ticket: FlightOrderSegment,
  searchedDay: string,
  checksFareSourcePerFlight: boolean,
): FlightInfo[] {
  const floor = ticket.bunkPrice?.factBunkPrice ?? 0;
  const isSameDay = dateText(ticket.departureDateTime) === searchedDay;
  const ofAirline = flights.filter(flight => flight.airline === ticket.airline);
  const ofSource = checksFareSourcePerFlight
    ? ofAirline.flatMap(flight => withoutOtherAgency([flight]))
    : withoutOtherAgency(ofAirline);
  return ofSource
    .map(flight => {
      const isTicketFlight = isSameDay && flight.flightNo === ticket.flightNo;
      const isOffered = (bunk: BunkInfo): boolean => {
        const price = bunk.adultPrice?.factBunkPrice ?? -1;
        const isTicketCabin = isTicketFlight && bunk.bunkCode === ticket.bunkPrice?.bunkCode;
        return price > floor || (price === floor && !isTicketCabin);
      };
      return { ...flight, bunks: (flight.bunks ?? []).filter(isOffered) };
    })
    .filter(flight => flight.bunks.length > 0);
}
