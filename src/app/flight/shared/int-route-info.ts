/** The fields of an international route that `checkRouteInfo` reads. */
export interface IntRouteSource {
  ticketingAirlineCode: string;
  ticketingAirlineName: string;
  segments: readonly {
    marketingAirlineCode: string;
    flightNo: string;
    codeShare?: boolean;
    aircraftType?: { aircraftTypeCode: string; aircraftTypeName: string };
  }[];
}

/**
 * The details of an international route that the flight list shows. `flightNo` and `planeType` may be missing
 * if the route has several flights.
 */
export interface RouteDisplayInfo {
  airlineName: string;
  airlineCode: string;
  flightNo?: string;
  planeType?: string;
}

export function checkRouteInfo(route: IntRouteSource): RouteDisplayInfo {
  const { ticketingAirlineCode: airlineCode, ticketingAirlineName: airlineName, segments } = route;
  const [first] = segments;
  if (segments.some(({ marketingAirlineCode: code }) => code !== first.marketingAirlineCode)) {
    return { airlineCode, airlineName: `${airlineName}等航司` };
  }
  const planeCode = first.aircraftType?.aircraftTypeCode;
  return {
    airlineCode,
    airlineName: first.codeShare ? `${airlineName}(共享)` : airlineName,
    ...(segments.every(({ flightNo }) => flightNo === first.flightNo) && { flightNo: first.flightNo }),
    ...(segments.every(({ aircraftType }) => aircraftType?.aircraftTypeCode === planeCode) && {
      planeType: first.aircraftType?.aircraftTypeName,
    }),
  };
}
