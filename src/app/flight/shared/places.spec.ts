/*
 * Covers the comparison of departure and arrival, the message about missing search fields and the
 * default places. The cases share a few city and airport records, whose codes decide whether a
 * city and an airport count as the same place.
 */
import { type FlightPlace, fillPlaces, getErrorMessage, isCityDuplicate } from './places';

const city = (cityName: string, code: string): FlightPlace => ({ isCity: true, cityName, code });
const [beijing, shenzhen, shanghai] = [city('北京', 'PEK'), city('深圳', 'SZX'), city('上海', 'SHA')];
/**
 * Its name differs from the city's name 北京, so it matches `beijing` by the shared code PEK alone.
 * `daxing` has PKX and therefore matches neither way.
 */
const capitalAirport: FlightPlace = { isCity: false, name: '首都机场', cityName: '北京', code: 'PEK' };
const daxing: FlightPlace = { isCity: false, name: '大兴机场', cityName: '北京', code: 'PKX' };

it.each([
  ['are the same place if they are the same city', beijing, beijing, true],
  ['are the same place if the city record names the airport', capitalAirport, beijing, true],
  ['are different places if the city record does not name the airport', daxing, beijing, false],
  ['are different places while the arrival is empty', beijing, undefined, false],
])('departure and arrival %s', (_case, place, arrival, isDuplicate) => {
  // With `true` the place is a new departure and is compared with the arrival; `shanghai` as the
  // present departure must play no part.
  expect(isCityDuplicate(place, shanghai, arrival, true)).toBe(isDuplicate);
});

// An empty list of days leaves both dates undefined, yet the first case expects no message about
// the return date, because the trip is one-way.
it.each([
  [undefined, undefined, false, [], '请选择出发城市,请选择到达城市,请选择出发日期'],
  [beijing, shenzhen, true, ['2026-01-01'], '请选择到达日期'],
  [beijing, shenzhen, false, ['2026-01-01', '2026-01-03'], ''],
])('returns the message about missing fields (%#)', (departure, arrival, isRoundTrip, days, message) => {
  expect(getErrorMessage(departure, arrival, isRoundTrip, days)).toBe(message);
});

const defaults = [shenzhen, beijing];
// The departure is settled first, and the arrival then takes the first default that differs from
// it. With the device in 上海, the departure is 上海 and the arrival 深圳. If 上海 is already the arrival,
// the device's city is skipped and 深圳 becomes the departure.
it.each([
  ['the position of the device is unknown', {}, undefined, '深圳 北京'],
  ['the device is in neither of the default cities', {}, shanghai, '上海 深圳'],
  ['the device is in the first default city', {}, shenzhen, '深圳 北京'],
  ['the user has chosen a departure meanwhile', { departure: beijing }, shanghai, '北京 深圳'],
  ['the device is in the chosen arrival city', { arrival: shanghai }, shanghai, '深圳 上海'],
  ['the user has chosen both', { departure: beijing, arrival: shanghai }, shenzhen, '北京 上海'],
])('fills empty departure and arrival fields when %s', (_case, chosen, located, expected) => {
  const { departure, arrival } = fillPlaces(chosen, located, defaults);
  expect(`${departure?.cityName} ${arrival?.cityName}`).toBe(expected);
});
