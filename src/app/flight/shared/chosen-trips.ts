import type { FlightListPageData, FlightRouteInfo } from './flight-records';

/** The page data of the next trip. A first trip replaces all that was chosen before; there are never more than two. */
export function addSelectRoutes(pageData: FlightListPageData, route: FlightRouteInfo): FlightListPageData {
  const earlier = pageData.tripIndex === 0 ? [] : pageData.flightRoutesInfo.slice(0, 1);
  return { ...pageData, flightRoutesInfo: [...earlier, route], tripIndex: pageData.tripIndex + 1 };
}
