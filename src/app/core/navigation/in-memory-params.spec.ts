/*
 * Runs a real router through opening a page, going back to it and opening its URL afresh, and
 * compares the query parameters that arrive with what the URL shows.
 */
import { Location } from '@angular/common';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter, withRouterConfig } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideInMemoryParams } from './in-memory-params';

@Component({ template: '' })
class PlainPage {}

it('pages receive records that the URL does not show, also after going back in the browser', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideRouter(
        [{ path: '**', component: PlainPage }],
        withRouterConfig({ canceledNavigationResolution: 'computed' }),
      ),
      provideInMemoryParams(),
    ],
  });
  const router = TestBed.inject(Router);
  // Also makes the router listen to the browser's history. Without this, `back` below would start
  // no navigation.
  router.initialNavigation();
  const params = () => router.routerState.snapshot.root.queryParams;
  const passenger = { name: '张三', docs: [{ no: 'G123' }] };
  const queryParams = { passenger, excluded: ['a', 'b'], index: 0, isNew: false, reason: undefined };

  await TestBed.inject(NavController).navigateForward('/passengers/edit', { queryParams });
  expect(params()).toEqual(queryParams);
  // The page gets the very same object, not a copy.
  expect(params()['passenger']).toBe(passenger);
  expect(router.url).toBe('/passengers/edit?index=0&isNew=false');

  await router.navigateByUrl('/passengers/other');
  TestBed.inject(Location).back();
  // `back` returns before the router has opened the earlier page, so poll for its URL.
  await vi.waitFor(() => expect(router.url).toBe('/passengers/edit?index=0&isNew=false'));
  expect(params()['passenger']).toBe(passenger);

  await router.navigateByUrl('/passengers/other');
  // The same URL as a new history entry has no records in memory. Only its text is parsed, so 0
  // arrives as '0'.
  await router.navigateByUrl('/passengers/edit?index=0&isNew=false');
  expect(params()).toEqual({ index: '0', isNew: 'false' });
});
