/*
 * Runs checkAirports of CommonFlightSearchService against stubbed airport lists and checks both
 * outcomes: a message for the user, or a pair of places to search with. The helper takes the
 * answer that each lookup gives, subscribes, moves the fake clock past the wait for the lists and
 * returns whatever arrived, be it places or error text.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, of } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { CommonFlightSearchService } from './flight-search-data.service';
import type { FlightPlace } from './places';

const shanghai: FlightPlace = {
  isCity: true,
  code: 'SHA',
  cityCode: 'SHA',
  cityName: '上海',
  wasDomestic: true,
};
/**
 * Differs from the city in isCity, so one call of checkAirports goes through both getCityFromCache
 * and getAirportFromCache.
 */
const capital: FlightPlace = { ...shanghai, isCity: false, code: 'PEK', name: '首都国际机场' };

async function check(answer: Observable<object | undefined>): Promise<unknown> {
  const cache = { getCityFromCache: () => answer, getAirportFromCache: () => answer };
  // Both places have wasDomestic set, so only the domestic stub is asked and an empty object is
  // enough for the international one.
  TestBed.configureTestingModule({
    providers: [
      { provide: FlightAirportResourceService, useValue: cache },
      { provide: IntAirportResourceService, useValue: {} },
      { provide: PageDataService, useValue: {} },
    ],
  });
  let result: unknown;
  TestBed.inject(CommonFlightSearchService)
    .checkAirports(shanghai, capital)
    .subscribe({ next: places => (result = places), error: (error: Error) => (result = error.message) });
  // Equals the 3000 ms limit of the lookup, so with a source that never emits the fallback fires
  // just in time. A shorter advance would leave the result undefined.
  await vi.advanceTimersByTimeAsync(3000);
  return result;
}

// The fake clock must be in place before the helper subscribes, because the timeout starts its
// timer on subscription.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('names the places that no longer exist', async () => {
  expect(await check(of(undefined))).toBe(
    '以下机场或城市缓存已过期：【上海(出发),首都国际机场(到达)】，请重新选择！',
  );
});

it('searches with the places as they are when the airports cannot be loaded', async () => {
  expect(await check(NEVER)).toEqual({ departureAirport: shanghai, arrivalAirport: capital });
});
