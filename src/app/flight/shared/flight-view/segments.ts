import type { BunkInfo, FlightInfo } from '../flight-records';
import type { FlightOrderSegment } from '../order-records';

/** A flight of a search in the form of an ordered one, so that both are drawn alike. */
export function segmentOf(flight: FlightInfo, bunk?: BunkInfo): FlightOrderSegment {
  const { departure, arrival } = flight;
  return {
    ...flight,
    departureDateTime: departure.dateTime,
    arrivalDateTime: arrival.dateTime,
    departureCityName: departure.cityName ?? '',
    arrivalCityName: arrival.cityName ?? '',
    departureAirportName: departure.airportName,
    arrivalAirportName: arrival.airportName,
    departureTerminal: departure.terminal,
    arrivalTerminal: arrival.terminal,
    displayBunkPrice: bunk && { bunkName: bunk.bunkName, bunkCode: bunk.bunkCode },
    bunkPrice: bunk?.adultPrice,
  };
}
