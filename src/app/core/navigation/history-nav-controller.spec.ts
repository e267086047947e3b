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
/** What the page stack would hear. */
let directions: string[] = [];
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
  router.setUpLocationChangeListener();
  await stack.navigateRoot(home);
  for (const page of pages) await stack.navigateForward(page);
  const go = async (steps: number) => {
    const from = router.url;
    TestBed.inject(Location).historyGo(steps);
    await vi.waitFor(() => expect(router.url).not.toBe(from));
    return router.url;
  };
  const browserBack = () => go(-1);
  return { stack, router, go, browserBack };
}

it('back to a page several steps behind, the browser then leads on from there', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/bunks', '/list/bunks/order');
  expect(await stack.navigateBack('/list')).toBe(true);
  expect(router.url).toBe('/list');
  expect(await browserBack()).toBe(home);
});

it('two ways back to the same page at once lead back once', async () => {
  const { stack, router, browserBack } = await visit('/list', '/detail', '/list', '/detail');
  await Promise.all([stack.navigateBack('/list'), stack.navigateBack('/list')]);
  expect(router.url).toBe('/list');
  expect(await browserBack()).toBe('/detail');
});

it('who goes on right after going back starts from the page behind', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/filter');
  void stack.navigateBack('/list');
  await stack.navigateForward('/list/bunks');
  expect(router.url).toBe('/list/bunks');
  expect(await browserBack()).toBe('/list');
});

it('a first page leaves nothing but the tab behind', async () => {
  const { stack, router, browserBack } = await visit('/list', '/list/order', '/list/order/pay');
  await stack.navigateRoot('/orders/1');
  expect(router.url).toBe('/orders/1');
  expect(await browserBack()).toBe(home);
});

it('a way back to a new page leaves what the page ends behind', async () => {
  const { stack, router, browserBack } = await visit('/orders', '/orders/1', '/orders/1/change');
  await stack.navigateBack('/orders/2');
  expect(router.url).toBe('/orders/2');
  expect(await browserBack()).toBe('/orders');
});

it('a page is the same whatever its address asks for', async () => {
  const { stack, router, browserBack } = await visit('/orders?kind=unpaid', '/orders/1');
  await stack.navigateBack('/orders');
  expect(router.url).toBe('/orders?kind=unpaid');
  expect(await browserBack()).toBe(home);
});

it('a page that refuses to be left can lead elsewhere at once', async () => {
  const { stack, router, browserBack } = await visit('/orders/1', '/pay');
  mayLeave = false;
  const arrival = new Promise<boolean>(done =>
    router.events.subscribe(event => {
      if (!(event instanceof NavigationCancel) || mayLeave) return;
      mayLeave = true;
      void Promise.resolve().then(async () => done(await stack.navigateBack('/orders/1')));
    }),
  );
  TestBed.inject(Location).back();
  expect(await arrival).toBe(true);
  await new Promise(done => setTimeout(done, 100));
  expect(router.url).toBe('/orders/1');
  expect(await browserBack()).toBe(home);
});

it('each step forward is one, also the second after two steps back', async () => {
  const { go } = await visit('/list', '/list/bunks');
  directions = [];
  for (const steps of [-1, -1, 1, 1, -2, 1]) await go(steps);
  expect(directions).toEqual(['back', 'back', 'forward', 'forward', 'back', 'forward']);
});

it('a start in the middle of the history leaves nothing but the tab behind', async () => {
  await visit('/list', '/list/order', '/list/order/pay');
  TestBed.resetTestingModule();
  const { stack, router, browserBack } = await visit();
  expect(router.url).toBe(home);
  await stack.navigateForward('/list');
  expect(await browserBack()).toBe(home);
  expect(TestBed.inject(Location).getState()).toMatchObject({ below: [] });
});

it('a page that gives way to one that nobody has visited leaves it its place', async () => {
  const { stack, router, browserBack } = await visit('/orders/1');
  await stack.navigateBack('/trips');
  expect(router.url).toBe('/trips');
  expect(await browserBack()).toBe(home);
});
