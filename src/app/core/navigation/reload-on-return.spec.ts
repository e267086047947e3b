/*
 * Tests `reloadOnReturn` through a page that does nothing but call it. The tests change the shared
 * state at the top (URL, age of the data, busy flag, outcome of a request), then report a return
 * or a navigation and move the fake clock past the debounce of 500 ms. `beforeEach` resets this
 * state, because the variables outlive each test.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { leaveAppFor, setVisibility } from '@testing/absence';
import { isLoadingSilently } from '../http/load-silently';
import { AppStatusService } from '../common/app-status.service';
import { RouterService } from './router.service';
import { reloadOnReturn } from './reload-on-return';

const address = '/tabs/tmc';
const places = { url: address, getCurrentUrl: () => places.url };
const events = new Subject<unknown>();
const isBusy = signal(false);
let loadedAt = 0;
let fails = false;
const reload = vi.fn(() => {
  expect(isLoadingSilently()).toBe(true);
  loadedAt = fails ? 0 : Date.now();
});

@Component({ template: '' })
class Page {
  constructor() {
    reloadOnReturn({ reload, loadedAt: () => loadedAt, isBusy });
  }
}

const moveTo = (url: string) => {
  places.url = url;
  events.next(new NavigationEnd(1, url, url));
  vi.advanceTimersByTime(500);
};
const leaveFor = (minutes: number) => {
  leaveAppFor(minutes);
  vi.advanceTimersByTime(500);
};

beforeEach(() => {
  vi.useFakeTimers();
  reload.mockClear();
  loadedAt = Date.now();
  fails = false;
  isBusy.set(false);
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: places },
      { provide: Router, useValue: { events, currentNavigation: () => null } },
    ],
  });
  TestBed.inject(AppStatusService).startWatchAppStatus();
  places.url = address;
  TestBed.createComponent(Page);
  // Stands for the navigation that opens the page, which `reloadOnReturn` skips. It must follow
  // `createComponent`, where the subscription starts. Otherwise the first `moveTo` of a test would
  // be the skipped one.
  moveTo(address);
});
afterEach(() => {
  vi.useRealTimers();
  document.body.replaceChildren();
});

it.each([
  ['a browser', 1, ['visible'], 6],
  ['a browser with new data', 0, ['visible'], 4],
  ['a phone shell that reports the return twice', 1, ['resume', 'visible'], 6],
  ['a phone shell that keeps the page visible', 1, ['resume'], 6],
  ['a window beside others', 1, ['focus'], 6],
])('in %s, a return reloads the page %i times', (_shell, count, returning, minutes) => {
  // Moves the clock without running timers. Data that is 6 minutes old exceeds the default limit
  // of 5, while 4 minutes leave it fresh.
  vi.setSystemTime(Date.now() + minutes * 60_000);
  for (const name of returning) {
    if (name === 'visible') setVisibility(name);
    else if (name === 'focus') window.dispatchEvent(new Event(name));
    else document.dispatchEvent(new Event(name));
  }
  vi.advanceTimersByTime(5000);
  expect(reload).toHaveBeenCalledTimes(count);
});

it('a covered page loads when the user comes back to it, unless it has done so by itself', () => {
  moveTo(`${address}/orders`);
  leaveFor(6);
  expect(reload).not.toHaveBeenCalled();
  moveTo(address);
  expect(reload).toHaveBeenCalledOnce();

  moveTo(`${address}/orders`);
  leaveFor(6);
  // The age now counts from here, so half a second later the return finds fresh data and the count
  // stays at one.
  loadedAt = Date.now();
  moveTo(address);
  expect(reload).toHaveBeenCalledOnce();
});

it('after a failure, the page tries again at the next return', () => {
  fails = true;
  leaveFor(6);
  expect(reload).toHaveBeenCalledTimes(1);
  // The failed request has set `loadedAt` to 0, so the data counts as too old even after an
  // absence of 0 minutes.
  leaveFor(0);
  expect(reload).toHaveBeenCalledTimes(2);
});

it('waits until the open window has closed and the page has finished its work', () => {
  const alert = document.body.appendChild(document.createElement('ion-alert'));
  leaveFor(6);
  vi.advanceTimersByTime(5000);
  // The page becomes busy before the alert goes, so that none of the checks, which run every 500
  // ms, finds it free in between.
  isBusy.set(true);
  alert.remove();
  vi.advanceTimersByTime(5000);
  expect(reload).not.toHaveBeenCalled();
  isBusy.set(false);
  vi.advanceTimersByTime(500);
  expect(reload).toHaveBeenCalledOnce();
});

it('does not reload if the user has opened another page from the window', () => {
  document.body.append(document.createElement('ion-alert'));
  leaveFor(6);
  // The navigation starts the wait anew. As the page is no longer in front, the wait ends at once,
  // without a reload.
  moveTo(`${address}/orders`);
  document.body.replaceChildren();
  vi.advanceTimersByTime(5000);
  expect(reload).not.toHaveBeenCalled();
});
