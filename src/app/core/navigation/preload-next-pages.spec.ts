/*
 * Checks when `PreloadNextPages` starts to load a page's code, with a plain object in place of the
 * router and a fake clock. `arrive` sets the URL, reports the end of a navigation and then asks
 * for a preload, in the order the service needs. The mock `load` is not reset in between, so each
 * expected number is a running total.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { Subject, of } from 'rxjs';
import { PreloadNextPages, preloadNext, preloadFrom } from './preload-next-pages';

it('loads marked pages once the user has been on the page before them for a second', () => {
  vi.useFakeTimers();
  const events = new Subject<unknown>();
  const router = { events, url: '/tabs/tmc' };
  TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: router }] });
  // The service subscribes to `events` in its constructor, so it must exist before `arrive` emits:
  // a `Subject` doesn't repeat past events.
  const pages = TestBed.inject(PreloadNextPages);
  const load = vi.fn(() => of(undefined));
  const arrive = (url: string, data: object, path = 'next') => {
    router.url = url;
    events.next(new NavigationEnd(1, url, url));
    pages.preload({ path, data }, load).subscribe();
  };
  const loads = () => load.mock.calls.length;

  arrive('/tabs/tmc', preloadNext);
  vi.advanceTimersByTime(900);
  expect(loads()).toBe(0);
  vi.advanceTimersByTime(100);
  expect(loads()).toBe(1);

  arrive('/tabs/tmc', preloadFrom('flight'));
  arrive('/tabs/tmc', {});
  vi.advanceTimersByTime(2000);
  expect(loads()).toBe(1);

  arrive('/tabs/tmc/flight?a=1', preloadFrom('flight'));
  // The start of a navigation ends the wait, so this page doesn't load although its second passes.
  events.next(new NavigationStart(2, '/tabs/mine'));
  vi.advanceTimersByTime(2000);
  expect(loads()).toBe(1);

  arrive('/tabs/tmc/flight?a=1', preloadFrom('train', 'flight'));
  vi.advanceTimersByTime(1000);
  expect(loads()).toBe(2);

  // The first page of a product has an empty path. It loads in advance even without `preloadNext`.
  arrive('/tabs/tmc', {}, '');
  vi.advanceTimersByTime(1000);
  expect(loads()).toBe(3);

  // If the user has asked the browser to save mobile data, no page loads in advance.
  vi.stubGlobal('navigator', { onLine: true, connection: { saveData: true } });
  arrive('/tabs/tmc', preloadNext);
  vi.advanceTimersByTime(1000);
  expect(loads()).toBe(3);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
