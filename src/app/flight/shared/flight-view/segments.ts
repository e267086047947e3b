import type { BunkInfo, FlightInfo } from '../flight-records';
import type { FlightOrderSegment } from '../order-records';

/** Converts a flight of a search to the record of an ordered flight, so that both use the same components. */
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
