import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { leaveAppFor, setVisibility } from '@testing/absence';
import { RouterService } from './router.service';
import { reloadOnReturn } from './reload-on-return';

const address = '/tabs/tmc';
const places = { url: address, getCurrentUrl: () => places.url };
const isBusy = signal(false);
const reload = vi.fn();
let requestedAt = 0;

@Component({ template: '' })
class Page {
  constructor() {
    reloadOnReturn({
      reload: () => {
        requestedAt = Date.now();
        reload();
      },
      requestedAt: () => requestedAt,
      isBusy,
    });
  }
}

const send = (names: string[]) => {
  for (const name of names) {
    if (name === 'hidden' || name === 'visible') setVisibility(name);
    else document.dispatchEvent(new Event(name));
  }
};

let page: HTMLElement;
beforeEach(() => {
  vi.useFakeTimers();
  reload.mockClear();
  requestedAt = Date.now();
  places.url = address;
  isBusy.set(false);
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: places },
      { provide: Router, useValue: { currentNavigation: () => null } },
    ],
  });
  page = TestBed.createComponent(Page).nativeElement;
});
afterEach(() => {
  vi.useRealTimers();
  document.body.replaceChildren();
});

it.each([
  ['a browser', ['hidden'], ['visible'], 6, 1],
  ['a browser, after a short absence', ['hidden'], ['visible'], 4, 0],
  ['a phone shell that reports everything twice', ['pause', 'hidden'], ['resume', 'visible'], 6, 1],
  ['a phone shell with its own order', ['hidden', 'pause'], ['visible', 'resume'], 6, 1],
  ['a phone that reports the start of the absence late', ['hidden'], ['resume', 'pause', 'visible'], 6, 1],
  ['a phone shell that keeps the page visible', ['pause'], ['resume'], 6, 1],
])('in %s, the page reloads once after a long absence', (_shell, leaving, returning, minutes, count) => {
  send(leaving);
  vi.setSystemTime(Date.now() + minutes * 60_000);
  send(returning);
  vi.advanceTimersByTime(5000);
  expect(reload).toHaveBeenCalledTimes(count);
  leaveAppFor(1);
  expect(reload).toHaveBeenCalledTimes(count);
});

it('a covered page reloads when it is shown again, unless it has done so by itself', () => {
  places.url = `${address}/orders`;
  leaveAppFor(6);
  page.dispatchEvent(new Event('ionViewDidEnter'));
  expect(reload).not.toHaveBeenCalled();
  places.url = address;
  page.dispatchEvent(new Event('ionViewDidEnter'));
  page.dispatchEvent(new Event('ionViewDidEnter'));
  expect(reload).toHaveBeenCalledOnce();

  places.url = `${address}/orders`;
  leaveAppFor(6);
  places.url = address;
  requestedAt = Date.now();
  page.dispatchEvent(new Event('ionViewDidEnter'));
  expect(reload).toHaveBeenCalledOnce();
});

it('waits until the open window has closed and the page has finished its work', () => {
  const alert = document.body.appendChild(document.createElement('ion-alert'));
  leaveAppFor(6);
  vi.advanceTimersByTime(5000);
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
  leaveAppFor(6);
  places.url = `${address}/orders`;
  document.body.replaceChildren();
  vi.advanceTimersByTime(5000);
  expect(reload).not.toHaveBeenCalled();
});
