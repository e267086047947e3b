/*
 * Checks the conversion of a stored search into the page data of the flight list, and the date
 * functions that work on the result. All tests start from one round trip, from a whole city to a
 * single airport, so mixed-up directions or codes show in the results.
 */
import type { CityItem } from '@app/shared/resources/records';
import type { FlightSearchContext } from '../shared/flight-records';
import { firstDayOf, toPageData, withFlightDate } from './flight-list-data';

const shanghai: CityItem = { isCity: true, code: 'SHA', cityCode: 'SHA', cityName: '上海' };
/**
 * The airport code and the city code differ on purpose: PEK in the results proves that an airport
 * is searched by its own code, not by BJS.
 */
const capital: CityItem = {
  isCity: false,
  code: 'PEK',
  cityCode: 'BJS',
  cityName: '北京',
  name: '首都国际机场',
};
const context: FlightSearchContext = {
  travelType: 'OnBusiness',
  useGpPrice: false,
  bizType: 'Flight',
  bunkTypes: ['C', 'F'],
  isRoundTrip: true,
  tripIndex: 0,
  params: { departure: shanghai, arrival: capital, departureDates: ['2027-01-04', '2027-01-08'] },
};

it('turns the search of the form into one trip for each direction', () => {
  const data = toPageData(context);
  expect(data).toMatchObject({ isOnBusiness: true, bunkType: 'C,F', flightRoutesInfo: [] });
  expect(data.flightSearchParams).toEqual([
    {
      departureCode: 'SHA',
      departureCodeIsCity: true,
      arrivalCode: 'PEK',
      arrivalCodeIsCity: false,
      flightDate: '2027-01-04',
    },
    {
      departureCode: 'PEK',
      departureCodeIsCity: false,
      arrivalCode: 'SHA',
      arrivalCodeIsCity: true,
      flightDate: '2027-01-08',
    },
  ]);
  expect(data.tripLocationNames[1]).toEqual({ startLocationName: '北京', arrivalLocationName: '上海' });
  // Page data passes through as the same object, so converting twice does no harm.
  expect(toPageData(data)).toBe(data);
});

it('a new date is kept in both formats of a stored search', () => {
  // Changes the outbound date, then converts, so both formats can be compared by their trips.
  const days = (record: Parameters<typeof toPageData>[0]) =>
    toPageData(withFlightDate(record, 0, '2027-01-06')).flightSearchParams.map(trip => trip.flightDate);
  expect(days(context)).toEqual(['2027-01-06', '2027-01-08']);
  expect(days(toPageData(context))).toEqual(['2027-01-06', '2027-01-08']);
});

it('offers return dates from the day of the outbound flight on', () => {
  const data = toPageData(context);
  expect(firstDayOf(data, '2027-01-01')).toBe('2027-01-01');
  expect(firstDayOf({ ...data, tripIndex: 1 }, '2027-01-01')).toBe('2027-01-04');
  // The outbound day, 2027-01-04, is already past here, so today is the first day.
  expect(firstDayOf({ ...data, tripIndex: 1 }, '2027-01-06')).toBe('2027-01-06');
});
