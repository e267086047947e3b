/*
 * Checks that a round trip becomes two routes, the second with the places swapped, and that each
 * place keeps its own type, city or airport, in both directions.
 */
import type { IntFlightSearchContext } from '../../search-records';
import { buildIntFlightSearchRequest } from './trip-context';

/**
 * SHA serves here as both city code and airport code, so only isCity can make the expected type
 * "City".
 */
const shanghai = { cityName: '上海', cityCode: 'SHA', code: 'SHA', isCity: true };
const narita = { cityName: '东京', cityCode: 'TYO', code: 'NRT', name: '成田国际机场', isCity: false };

it.each([
  [shanghai, narita, ['City SHA - Airport NRT', 'Airport NRT - City SHA']],
  [narita, shanghai, ['Airport NRT - City SHA', 'City SHA - Airport NRT']],
])(
  'a round trip from $cityName searches for all airports of a city, and for a single airport',
  (departure, arrival, expected) => {
    const { routes } = buildIntFlightSearchRequest({
      isRoundTrip: true,
      bunkTypes: ['Y'],
      params: { departure, arrival, departureDates: ['2027-01-12', '2027-01-15'] },
    } as IntFlightSearchContext);
    expect(
      routes.map(trip => `${trip.departureType} ${trip.departure} - ${trip.arrivalType} ${trip.arrival}`),
    ).toEqual(expected);
  },
);
