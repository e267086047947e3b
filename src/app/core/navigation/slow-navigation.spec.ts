/*
 * Runs the real router on a fake clock to see when the loading indicator shows. Loading for 300 ms
 * ends before the delay of 400 ms, loading for 3000 ms doesn't, and a running guard keeps the
 * indicator hidden.
 */
import { TestBed } from '@angular/core/testing';
import { Router, type Routes, provideRouter } from '@angular/router';
import { injectIsPageLoading } from './slow-navigation';

/**
 * Resolves with an empty list of routes, which `loadChildren` accepts.
 */
const wait = (ms: number) => new Promise<never[]>(done => setTimeout(() => done([]), ms));
const routes: Routes = [
  { path: 'near', loadChildren: () => wait(300) },
  { path: 'far', loadChildren: () => wait(3000) },
  { path: 'asks', canActivate: [() => wait(3000).then(() => true)], children: [] },
  { path: '**', children: [] },
];

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['near', false],
  ['far', true],
  ['asks', false],
])('on the way to the page "%s" the loading indicator shows: %s', async (page, isShown) => {
  TestBed.configureTestingModule({ providers: [provideRouter(routes)] });
  const isLoading = TestBed.runInInjectionContext(injectIsPageLoading);
  const router = TestBed.inject(Router);
  // The indicator ignores events until the router has navigated once, so a first page must open
  // before the measured one.
  void router.navigateByUrl('/home');
  await vi.advanceTimersByTimeAsync(1000);
  void router.navigateByUrl(page);
  await vi.advanceTimersByTimeAsync(250);
  expect(isLoading()).toBe(false);
  await vi.advanceTimersByTimeAsync(750);
  expect(isLoading()).toBe(isShown);
  await vi.advanceTimersByTimeAsync(3000);
  expect([router.url, isLoading()]).toEqual([`/${page}`, false]);
});
