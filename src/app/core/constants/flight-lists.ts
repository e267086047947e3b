// First options of the filters for flights. The key "all" means that the filter excludes nothing.
export const allAirlinesOption = { key: 'all', value: '所有航司' };
export const allPlaneTypesOption = { key: 'all', value: '所有机型' };
export const allAirportsOption = { key: 'all', value: '所有机场' };

/** Milliseconds after which an open flight list offers to reload its prices. */
export const flightPriceRefreshDelay = 600_000;

/**
 * Where the price of a flight's cabin comes from, such as the airline. The gateway's dictionary
 * "FlightBunkTag" has the texts that users see.
 */
export const FlightBunkTag = {
  Airline: 'Airline',
  Qunar: 'Qunar',
  MovariNormal: 'MovariNormal',
  MovariPreferentialPrice: 'MovariPreferentialPrice',
} as const;
