import { dayjs } from '@app/shared/format/dates/dayjs';
import type { BunkInfo, FlightInfo, FlightListPageData, FlightRouteInfo } from './flight-records';

/**
 * The page data for the next trip. Choosing the first trip removes all earlier choices; there are never more
 * than two.
 */
export function addSelectRoutes(pageData: FlightListPageData, route: FlightRouteInfo): FlightListPageData {
  const earlier = pageData.tripIndex === 0 ? [] : pageData.flightRoutesInfo.slice(0, 1);
  return { ...pageData, flightRoutesInfo: [...earlier, route], tripIndex: pageData.tripIndex + 1 };
}

/**
 * The number of seats left. A chosen cabin was on sale just now, so 0 means that the number isn't known; the
 * gateway refuses a sold-out cabin.
 */
export const seatsLeft = (bunk?: Pick<BunkInfo, 'remainNum'>): number => bunk?.remainNum || Infinity;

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
