// The key "all" stands for no restriction in every filter of the lists.
export const allAirlinesOption = { key: 'all', value: '所有航司' };
export const allPlaneTypesOption = { key: 'all', value: '所有机型' };
export const allAirportsOption = { key: 'all', value: '所有机场' };

/** Prices older than this are searched again. */
export const flightPriceRefreshDelay = 600_000;

/** Where the price of a cabin comes from; the names are in the dictionary of the same name. */
export const FlightBunkTag = {
  Airline: 'Airline',
  Qunar: 'Qunar',
  MovariNormal: 'MovariNormal',
  MovariPreferentialPrice: 'MovariPreferentialPrice',
} as const;
