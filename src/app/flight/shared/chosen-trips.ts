import { dayjs } from '@app/shared/format/dates/dayjs';
import type { BunkInfo, FlightInfo, FlightListPageData, FlightRouteInfo } from './flight-records';

/**
 * Returns the page data for the next page, with the chosen flight added and `tripIndex` increased. A new
 * outbound flight replaces all flights that were chosen earlier.
 */
export function addSelectRoutes(pageData: FlightListPageData, route: FlightRouteInfo): FlightListPageData {
  const earlier = pageData.tripIndex === 0 ? [] : pageData.flightRoutesInfo.slice(0, 1);
  return { ...pageData, flightRoutesInfo: [...earlier, route], tripIndex: pageData.tripIndex + 1 };
}

/**
 * Returns the number of seats left in a chosen cabin. If the gateway has sent 0 or no number, the app sets no
 * limit and returns infinity. The gateway then refuses the order if the cabin is sold out.
 */
export const seatLimit = (bunk?: Pick<BunkInfo, 'remainNum'>): number => bunk?.remainNum || Infinity;

/** Whether the next flight leaves before the first one has landed. */
export const isTooEarly = (departure: string, earlierArrival: string): boolean =>
  !dayjs(departure).isAfter(earlierArrival);

/** Whether a return flight would leave before the outbound flight has landed. */
export function leavesTooEarly(
  { tripIndex, flightRoutesInfo }: FlightListPageData,
  flight: FlightInfo,
): boolean {
  const outbound = tripIndex === 1 ? flightRoutesInfo.at(0)?.flightInfo : undefined;
  return !!outbound && isTooEarly(flight.departure.dateTime, outbound.arrival.dateTime);
}
