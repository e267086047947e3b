/*
 * Checks how long a hotel request waits for the user's position, and when a search for it is
 * shared, kept or repeated. Each test puts a fake in place of `GeoLocationService` and calls
 * `getCoordinate` through its own `load`. The tests that depend on waiting times turn on fake
 * timers before they subscribe, so that the timers of RxJS follow the fake clock.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, Subject, delay, firstValueFrom, of } from 'rxjs';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { MeiTuanHotelQueryParamsService } from './mei-tuan-hotel-query-params.service';

it('rooms wait three seconds for the position, and a lost position request is repeated', async () => {
  vi.useFakeTimers();
  // `NEVER` neither emits nor fails, just like a lost request.
  const getAddressQuietly = vi.fn((): Observable<object> => NEVER);
  TestBed.configureTestingModule({
    providers: [{ provide: GeoLocationService, useValue: { getAddressQuietly } }],
  });
  const service = TestBed.inject(MeiTuanHotelQueryParamsService);
  const load = async (waitMs: number) => {
    // Subscribes at once, so the wait starts before the clock moves on.
    const answer = firstValueFrom(service.getCoordinate());
    await vi.advanceTimersByTimeAsync(waitMs);
    return answer;
  };
  const nowhere = { lon: undefined, lat: undefined };
  // The second load starts at 3 s, joins the running search and gives up at 6 s. The clock then
  // runs on to 63 s, past the 30 s after which the search fails.
  expect([await load(3000), await load(60_000)]).toEqual([nowhere, nowhere]);
  expect(getAddressQuietly).toHaveBeenCalledOnce();

  // The failure has reset the shared search, so this load starts a new one. Its answer after 2.9 s
  // is just within the 3 s limit.
  getAddressQuietly.mockReturnValue(of({ longitude: '114.1', latitude: '22.5' }).pipe(delay(2900)));
  expect(await load(2900)).toEqual({ lon: 114.1, lat: 22.5 });
  vi.useRealTimers();
});

it('a position that was found too late for one hotel request is used in the next one', async () => {
  vi.useFakeTimers();
  const position$ = new Subject<object>();
  const location = { isMapReady: true, getAddressQuietly: () => position$ };
  TestBed.configureTestingModule({ providers: [{ provide: GeoLocationService, useValue: location }] });
  const answers: unknown[] = [];
  const load = () =>
    TestBed.inject(MeiTuanHotelQueryParamsService)
      .getCoordinate()
      .subscribe(coordinate => answers.push(coordinate));
  load();
  await vi.advanceTimersByTimeAsync(3000);
  position$.next({ longitude: '114', latitude: 22.5 });
  // Completion with `isMapReady` true starts the minute for which the position is kept, so the
  // next load gets it immediately.
  position$.complete();
  load();
  vi.useRealTimers();
  // `toEqual` ignores undefined properties, so `{}` also matches an answer whose `lon` and `lat`
  // are undefined.
  expect(answers).toEqual([{}, { lon: 114, lat: 22.5 }]);
});

it('a hotel request before the map script has loaded does not keep the next one from getting the position', async () => {
  const location = { isMapReady: false, getAddressQuietly: vi.fn((): Observable<object> => of({})) };
  TestBed.configureTestingModule({ providers: [{ provide: GeoLocationService, useValue: location }] });
  const load = () => firstValueFrom(TestBed.inject(MeiTuanHotelQueryParamsService).getCoordinate());
  expect(await load()).toEqual({});
  location.isMapReady = true;
  location.getAddressQuietly.mockReturnValue(of({ longitude: '114.1', latitude: '22.5' }));
  expect([await load(), await load()]).toEqual([
    { lon: 114.1, lat: 22.5 },
    { lon: 114.1, lat: 22.5 },
  ]);
  // One call came before the script was ready, and one serves both later loads.
  expect(location.getAddressQuietly).toHaveBeenCalledTimes(2);
});
