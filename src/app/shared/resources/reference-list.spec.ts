import { TestBed } from '@angular/core/testing';
import { Observable, Subject } from 'rxjs';
import type { AirportRecord } from '@app/shared/resources/records';
import { injectAirportList } from './airport-list';

it('lets the user ask again for airports that do not come, and still takes a late answer', () => {
  vi.useFakeTimers();
  const answers = new Subject<AirportRecord[]>();
  let asked = 0;
  const load = () => new Observable<AirportRecord[]>(listener => (asked++, answers.subscribe(listener)));
  const list = TestBed.runInInjectionContext(() => injectAirportList(load, 200));
  vi.advanceTimersByTime(200);
  expect(list.status()).toBe('loading');
  vi.advanceTimersByTime(10_000);
  expect(list.status()).toBe('network');
  list.retry();
  vi.advanceTimersByTime(0);
  expect([list.status(), asked]).toEqual(['loading', 2]);

  answers.next([{ code: 'SHA' } as AirportRecord]);
  vi.advanceTimersByTime(10_000);
  expect([list.status(), list.records()?.length]).toEqual(['', 1]);
  vi.useRealTimers();
});
