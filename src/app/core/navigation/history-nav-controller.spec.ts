/*
 * Checks `HistoryNavController` against the browser's own history, with the URLs in the hash. Each
 * test calls `visit`, which makes `/tabs/tmc` the root, goes forward through the given pages and
 * returns the means to navigate further. The module's variables connect the tests with the routes'
 * guards: `mayLeave` decides whether `/pay` may be left, and `directions` collects what the
 * controller reports for each page change.
 */
import { BrowserPlatformLocation, Location, PlatformLocation } from '@angular/common';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationCancel, Router, provideRouter, withHashLocation, withRouterConfig } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { HistoryNavController } from './history-nav-controller';

@Component({ template: '' })
class PlainPage {}

const home = '/tabs/tmc';

let mayLeave = true;
/**
 * The direction that the app has set in Ionic for each page change: "forward", "back", or "root" if the new
 * page replaces all open pages.
 */
let directions: string[] = [];
/**
 * A guard that lets each page open: `push` returns the new length, at least 1, so `!!` makes it
 * true. It looks up the controller at each call and thus also works after the TestBed has been
 * reset.
 */
const tellDirection = () => !!directions.push(TestBed.inject(NavController).consumeTransition().direction);

async function visit(...pages: string[]) {
  TestBed.configureTestingModule({
    providers: [
      provideRouter(
        [
          { path: 'pay', component: PlainPage, canDeactivate: [() => mayLeave] },
          { path: '**', component: PlainPage, canActivate: [tellDirection] },
        ],
        withRouterConfig({ canceledNavigationResolution: 'computed' }),
        withHashLocation(),
      ),
      { provide: PlatformLocation, useClass: BrowserPlatformLocation },
      { provide: NavController, useClass: HistoryNavController },
    ],
  });
  const [stack, router] = [TestBed.inject(NavController), TestBed.inject(Router)];
  // No app is bootstrapped here that would start the router's initial navigation. Without this
  // call, the router wouldn't react to steps in the browser's history.
  router.setUpLocationChangeListener();
  await stack.navigateRoot(home);
  // Awaits each page, so that it has its history entry before the next navigation starts.
  for (const page of pages) await stack.navigateForward(page);
  const go = async (steps: number) => {
    const from = router.url;
    // `historyGo` returns before the browser has moved, so the changed URL has to signal the
    // arrival. A step between two entries with the same URL would make the wait time out.
    TestBed.inject(Location).historyGo(steps);
    await vi.waitFor(() => expect(router.url).not.toBe(from));
    return router.url;
  };
  // Shows which entry lies below the current page, which `router.url` alone can't tell.
  const browserBack = () => go(-1);
  return { stack, router, go, browserBack };
}

it('navigateBack skips several pages, and "back" in the browser continues from there', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/bunks', '/list/bunks/order');
  expect(await stack.navigateBack('/list')).toBe(true);
  expect(router.url).toBe('/list');
  expect(await browserBack()).toBe(home);
});

it('two calls of navigateBack at the same time go back once', async () => {
  // `/list` occurs twice. Going back once ends on the second one, with `/detail` below it; going
  // back again would end on the first one, with the home tab below it.
  const { stack, router, browserBack } = await visit('/list', '/detail', '/list', '/detail');
  await Promise.all([stack.navigateBack('/list'), stack.navigateBack('/list')]);
  expect(router.url).toBe('/list');
  expect(await browserBack()).toBe('/detail');
});

it('navigateForward right after navigateBack starts from the page below', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/filter');
  // Not awaited, so that the next call comes while the step back is still under way. `/list/bunks`
  // then has to take the place of `/list/filter` above `/list`.
  void stack.navigateBack('/list');
  await stack.navigateForward('/list/bunks');
  expect(router.url).toBe('/list/bunks');
  expect(await browserBack()).toBe('/list');
});

it('navigateRoot keeps only the tab below the new page', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/order', '/list/order/pay');
  await stack.navigateRoot('/orders/1');
  expect(router.url).toBe('/orders/1');
  expect(await browserBack()).toBe(home);
});

it('navigateBack to a new order removes the pages of the order that it replaces', async () => {
  const { stack, router, browserBack } = await visit('/orders', '/orders/1', '/orders/1/change');
  // `/orders/2` is not in the history. It replaces both `/orders/1/change` and `/orders/1`, so
  // `/orders` is next below.
  await stack.navigateBack('/orders/2');
  expect(router.url).toBe('/orders/2');
  expect(await browserBack()).toBe('/orders');
});

it('navigateBack finds a page whatever its query parameters are', async () => {
  const { stack, router, browserBack } = await visit('/orders?kind=unpaid', '/orders/1');
  // Returns to the existing entry, which keeps its `?kind=unpaid`, instead of opening `/orders`
  // anew.
  await stack.navigateBack('/orders');
  expect(router.url).toBe('/orders?kind=unpaid');
  expect(await browserBack()).toBe(home);
});

it('a page that refuses to be left can open another one at once', async () => {
  const { stack, router, browserBack } = await visit('/orders/1', '/pay');
  mayLeave = false;
  const arrival = new Promise<boolean>(done =>
    router.events.subscribe(event => {
      // Reacts to the first refusal only: `mayLeave` is true from then on, which also lets the
      // following navigation leave `/pay`.
      if (!(event instanceof NavigationCancel) || mayLeave) return;
      mayLeave = true;
      // Waits just one microtask, so the new navigation starts while the browser may still be
      // undoing the refused step back.
      void Promise.resolve().then(async () => done(await stack.navigateBack('/orders/1')));
    }),
  );
  TestBed.inject(Location).back();
  expect(await arrival).toBe(true);
  // Gives late history events time to arrive, as they could still move the router away from the
  // page.
  await new Promise(done => setTimeout(done, 100));
  expect(router.url).toBe('/orders/1');
  expect(await browserBack()).toBe(home);
});

it('each step forward in the browser counts as forward, also the second one after two steps back', async () => {
  const { go } = await visit('/list', '/list/bunks');
  // Drops the directions that `visit` has caused.
  directions = [];
  // With the home tab as 0, the steps lead from 2 to 1, 0, 1, 2, 0 and 1. The jump by -2 is a
  // single page change.
  for (const steps of [-1, -1, 1, 1, -2, 1]) await go(steps);
  expect(directions).toEqual(['back', 'back', 'forward', 'forward', 'back', 'forward']);
});

it('after a start in the middle of the history, only the tab stays below the next page', async () => {
  await visit('/list', '/list/order', '/list/order/pay');
  // Creates a new router and controller, while the browser keeps the entries of the first visit,
  // as after a reload.
  TestBed.resetTestingModule();
  const { stack, router, browserBack } = await visit();
  expect(router.url).toBe(home);
  await stack.navigateForward('/list');
  expect(await browserBack()).toBe(home);
  // The home tab's entry must list no pages of the first visit below it.
  expect(TestBed.inject(Location).getState()).toMatchObject({ below: [] });
});

it('navigateBack to a page that was not visited replaces the current page', async () => {
  const { stack, router, browserBack } = await visit('/orders/1');
  // Unlike `/orders/2` above, `/trips` takes the place of one page only, so the home tab stays
  // below it.
  await stack.navigateBack('/trips');
  expect(router.url).toBe('/trips');
  expect(await browserBack()).toBe(home);
});
