import { type FlightPlace, fillPlaces, getErrorMessage, isCityDuplicate } from './places';

const city = (cityName: string, code: string): FlightPlace => ({ isCity: true, cityName, code });
const [beijing, shenzhen, shanghai] = [city('北京', 'PEK'), city('深圳', 'SZX'), city('上海', 'SHA')];
const capitalAirport: FlightPlace = { isCity: false, name: '首都机场', cityName: '北京', code: 'PEK' };
const daxing: FlightPlace = { isCity: false, name: '大兴机场', cityName: '北京', code: 'PKX' };

it.each([
  ['the same city', beijing, beijing, true],
  ['an airport that the city record names', capitalAirport, beijing, true],
  ['another airport of the city', daxing, beijing, false],
  ['an end that is still empty', beijing, undefined, false],
])('compares a departure with %s', (_case, place, arrival, isDuplicate) => {
  expect(isCityDuplicate(place, shanghai, arrival, true)).toBe(isDuplicate);
});

it.each([
  [undefined, undefined, false, [], '请选择出发城市,请选择到达城市,请选择出发日期'],
  [beijing, shenzhen, true, ['2026-01-01'], '请选择到达日期'],
  [beijing, shenzhen, false, ['2026-01-01', '2026-01-03'], ''],
])('returns the message about missing fields (%#)', (departure, arrival, isRoundTrip, days, message) => {
  expect(getErrorMessage(departure, arrival, isRoundTrip, days)).toBe(message);
});

const defaults = [shenzhen, beijing];
it.each([
  ['nothing is known', {}, undefined, '深圳 北京'],
  ['the device is elsewhere', {}, shanghai, '上海 深圳'],
  ['the device is in the first default', {}, shenzhen, '深圳 北京'],
  ['a departure was chosen meanwhile', { departure: beijing }, shanghai, '北京 深圳'],
  ['the arrival is where the device is', { arrival: shanghai }, shanghai, '深圳 上海'],
  ['both were chosen', { departure: beijing, arrival: shanghai }, shenzhen, '北京 上海'],
])('fills the empty places when %s', (_case, chosen, located, expected) => {
  const { departure, arrival } = fillPlaces(chosen, located, defaults);
  expect(`${departure?.cityName} ${arrival?.cityName}`).toBe(expected);
});
