import type { FlightPlace } from '@app/flight/shared/places';

const city = (cityName: string, cityCode: string, code: string, innerCityCode: string): FlightPlace => ({
  cityName,
  cityCode,
  code,
  innerCityCode,
  cityFirstLetter: cityCode.charAt(0).toLowerCase(),
  isCity: true,
  wasDomestic: true,
});
const shenzhen = city('深圳', 'SZX', 'SZX', '4403');
const beijing = city('北京', 'BJS', 'PEK', '1101');

// Departure and arrival of a first search, if the city of the device is unknown.
export const DefaultFlightCities: readonly FlightPlace[] = [shenzhen, beijing];
export const GpSkDefaultCities: readonly FlightPlace[] = [beijing, shenzhen];
