/*
 * Runs the service with its real storage and replaces only the HTTP client. The history is read
 * without waiting for `select`, which works because `loadHistory` waits for pending changes.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { AirportSelectService } from './airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';

const place = (code: string, wasDomestic = true, isCity = true): FlightPlace => ({
  code,
  cityCode: code,
  cityName: code,
  isCity,
  wasDomestic,
});

it('saves chosen places in the history of their kind, newest first', async () => {
  TestBed.configureTestingModule({
    providers: [{ provide: ApiHttpClient, useValue: { post: () => EMPTY, get: () => EMPTY } }],
  });
  const service = TestBed.inject(AirportSelectService);
  const emitted: string[] = [];
  service.watchSelection().subscribe(({ airport, isDeparture }) => emitted.push(airport.code + isDeparture));
  const history = async (isDomestic: boolean) =>
    (await firstValueFrom(service.loadHistory(isDomestic)))?.map(({ code }) => code).join(' ');

  // Of these 17 places, only 16 are kept, so C1 drops out. Choosing C5 again moves it to the front
  // instead of adding it twice.
  for (let index = 1; index <= 17; index++) service.select(place(`C${index}`));
  service.select(place('C5'));
  service.isDeparture = false;
  service.select(place('HKG', false));

  // The arrival is being chosen at this point, and its domestic history is still empty: C1 to C17
  // were saved for the departure.
  expect(await history(true)).toBeUndefined();
  expect(await history(false)).toBe('HKG');
  service.isDeparture = true;
  expect(await history(true)).toBe('C5 C17 C16 C15 C14 C13 C12 C11 C10 C9 C8 C7 C6 C4 C3 C2');
  expect(emitted.slice(-2)).toEqual(['C5true', 'HKGfalse']);

  await service.removeHistory(place('C17'));
  expect(await history(true)).not.toContain('C17');
});
