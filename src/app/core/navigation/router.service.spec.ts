/*
 * Tests how `RouterService` turns the current URL into the target of a move. `at` builds the
 * service on a fake navigation that starts at the given URL and records the moves in `steps` as
 * pairs of direction and address. The tests compare these with the expected ones.
 */
import { TestBed } from '@angular/core/testing';
import { FakeNavigation, provideNavigation } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { StorageService } from '../session/storage.service';
import { RouterService } from './router.service';

function at(url: string, corpType = 'Corporation') {
  const navigation = new FakeNavigation(url);
  const storage = { getCurrentUser: async () => ({ corpConfig: { corpType } }) };
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(navigation),
      provideOverlays(new FakeOverlays()),
      { provide: StorageService, useValue: storage },
    ],
  });
  return { service: TestBed.inject(RouterService), steps: navigation.steps };
}

// Neither a slash in the query nor one at the end counts as a further part of the path. An id goes
// together with the part before it: "/tabs/tmc/orders/flight-detail/123" gives "/tabs/tmc/orders".
it.each([
  ['/tabs/tmc/orders#UnPaid', '/tabs/tmc'],
  ['/tabs/tmc/flight/list', '/tabs/tmc/flight'],
  ['/tabs/tmc/orders/flight-detail/123', '/tabs/tmc/orders'],
  ['/tabs/tmc/flight/list?from=a/b', '/tabs/tmc/flight'],
  ['/tabs/tmc/flight/', '/tabs/tmc'],
  ['/tabs', ''],
])('the page above %s is %s', (url, above) => {
  expect(at('/').service.trimLastSegment(url)).toBe(above);
});

// `backToOrder` takes the last two parts of the order's URL, "flight-detail" and "42". If the
// current URL contains "flight-detail", it is cut after that part and gets "/42", which keeps
// "tmc-route" instead of the order's own "tmc". Whole parts are compared, so "inner-flight" is no
// match and the order opens as the root page.
it.each<[string, string, (service: RouterService) => unknown, unknown[]]>([
  [
    '`push` appends to the path and drops the query',
    '/tabs/tmc/flight/list?x=1',
    s => s.push('bunk'),
    ['forward', '/tabs/tmc/flight/list/bunk'],
  ],
  [
    '`push` with `replace` set replaces the last part of the path',
    '/tabs/tmc/flight/list?x=1',
    s => s.push('bunk-list', undefined, true),
    ['forward', '/tabs/tmc/flight/bunk-list'],
  ],
  [
    'a relative `navigateForward` replaces the last part of the path',
    '/tabs/tmc/flight/list',
    s => s.navigateForward('search', true),
    ['forward', '/tabs/tmc/flight/search'],
  ],
  [
    '`back` without a page stack opens the parent path',
    '/tabs/tmc/flight/list',
    s => s.back(),
    ['back', '/tabs/tmc/flight'],
  ],
  [
    '`backToPath` goes back to the named part of the path and appends the id',
    '/tabs/tmc/flight/list/detail',
    s => s.backToPath('flight', 5),
    ['back', '/tabs/tmc/flight/5'],
  ],
  [
    '`backToOrder` from below an order page opens the order in the same tab',
    '/tabs/tmc-route/flight-detail/41/list/change-order',
    s => s.backToOrder('/tabs/tmc/orders/flight-detail/42'),
    ['back', '/tabs/tmc-route/flight-detail/42'],
  ],
  [
    '`backToOrder` from any other page opens the order as the root page',
    '/tabs/tmc/flight/inner-flight/fill-order/pay',
    s => s.backToOrder('/tabs/tmc/orders/flight-detail/42'),
    ['root', '/tabs/tmc/orders/flight-detail/42'],
  ],
])('%s', async (_name, url, move, step) => {
  const { service, steps } = at(url);
  await move(service);
  expect(steps).toEqual([step]);
});

it('backToPath does nothing if the URL lacks the segment', async () => {
  const { service, steps } = at('/tabs/tmc/flight');
  await service.backToPath('train');
  expect(steps).toEqual([]);
});

// Two steps are expected: the first page of the current tab, joined from two segments and hence
// without a leading slash, then the home tab for the `corpType`. "/tabs" splits into just two
// pieces, "" and "tabs", so the method returns before any step.
it.each([
  ['/tabs/mine/setting', 'GovernmentSK', ['tabs/mine', '/tabs/gp-sk']],
  ['/tabs/tmc/flight/list', 'SK', ['tabs/tmc', '/tabs/tmc']],
  ['/tabs', 'Corporation', []],
])('backToHome from %s for %s opens %j', async (url, corpType, addresses) => {
  const { service, steps } = at(url, corpType);
  await service.backToHome();
  expect(steps.map(([, address]) => address)).toEqual(addresses);
});
