/*
 * Replaces the router with a signal and the current URL with a variable, to step through leaving a
 * page and returning.
 */
import { computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { RouterService } from './router.service';
import { injectIsPageActive } from './page-watch';

it('isPageActive changes each time the user leaves the page and returns', () => {
  const currentNavigation = signal<{ extractedUrl: string } | null>(null);
  let url = '/orders?id=1';
  TestBed.configureTestingModule({
    providers: [
      { provide: Router, useValue: { currentNavigation } },
      { provide: RouterService, useValue: { getCurrentUrl: () => url.split('?')[0] } },
    ],
  });
  const isPageActive = TestBed.runInInjectionContext(injectIsPageActive);
  // `url` is no signal: the cached result is only recomputed because `currentNavigation` changes.
  const watched = computed(isPageActive);
  const seen = [watched()];
  for (const target of ['/orders/pay', '/orders']) {
    currentNavigation.set({ extractedUrl: target });
    seen.push(watched());
    url = target;
    currentNavigation.set(null);
    seen.push(watched());
  }
  // The fourth value is false because the navigation already targets "/orders", but the URL is
  // still "/orders/pay".
  expect(seen).toEqual([true, false, false, false, true]);
  TestBed.resetTestingModule();
  // The URL matches again, so only the destroyed injector makes this false.
  expect(isPageActive()).toBe(false);
});
