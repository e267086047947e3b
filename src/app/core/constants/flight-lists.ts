// In all filters, the key "all" means no restriction.
export const allAirlinesOption = { key: 'all', value: '所有航司' };
export const allPlaneTypesOption = { key: 'all', value: '所有机型' };
export const allAirportsOption = { key: 'all', value: '所有机场' };

/** Milliseconds after which an open flight list offers to reload its prices. */
export const flightPriceRefreshDelay = 600_000;

/** Source of a cabin's price. The gateway's dictionary "FlightBunkTag" has the texts. */
export const FlightBunkTag = {
  Airline: 'Airline',
  Qunar: 'Qunar',
  MovariNormal: 'MovariNormal',
  MovariPreferentialPrice: 'MovariPreferentialPrice',
} as const;
