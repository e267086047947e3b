import { comparableName } from '@app/shared/format/names/printed-text';
import type { FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking } from '../../shared/order-records';

/** An attempt to book: its flights, and the passengers as entered in the form. */
export interface CachedBooking<Passenger> {
  readonly flights: string;
  readonly passengers: readonly Passenger[];
}

const maxKept = 10;

const textOf = (flights: readonly { flightNo: string; departure: string }[]): string =>
  flights.map(({ flightNo, departure }) => `${flightNo} ${departure.slice(0, 10)}`).join();

/**
 * Called when the user sends an order. Adds its flights and passengers to those of the latest orders, and
 * drops the oldest. If the order fails because its fare is gone, the next booking form finds its passengers
 * there.
 */
export function withAttempt<Passenger>(
  kept: readonly CachedBooking<Passenger>[],
  flightRoutes: readonly FlightRouteInfo[],
  passengers: readonly Passenger[],
): CachedBooking<Passenger>[] {
  const flights = flightRoutes.map(({ flightInfo: { flightNo, departure } }) => ({
    flightNo,
    departure: departure.dateTime,
  }));
  return [{ flights: textOf(flights), passengers }, ...kept].slice(0, maxKept);
}

/**
 * If a booking fails because its fare is gone, the user books another flight for the same passengers. The
 * record of the failed booking contains only their names. Returns their full records from `kept`, the latest
 * orders that were sent from this device.
 */
export function peopleOf<Passenger extends { id?: string; passengerName: string }>(
  { routes, passengers }: ReplacedBooking,
  kept: readonly CachedBooking<Passenger>[],
): Passenger[] {
  const flights = textOf(
    routes.map(({ segments: [{ flightNo, departureDateTime }] }) => ({
      flightNo,
      departure: departureDateTime,
    })),
  );
  const names = new Set(passengers.map(({ passengerName }) => comparableName(passengerName)));
  const found = kept
    .filter(attempt => attempt.flights === flights)
    .flatMap(attempt => attempt.passengers)
    .filter(({ passengerName }) => names.has(comparableName(passengerName)));
  return found.filter((one, index) => found.findIndex(({ id }) => id === one.id) === index);
}
