/*
 * Checks the itinerary in two layers. The first tests call `groupRouteByDate` directly with small
 * made-up orders. The others create `RouteListPageComponent` through `open`, with stubbed services
 * that record each order query. They then act on the page through the refresh, tab and session
 * events, and look at its text or at the number of requests.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, defer, of, throwError } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { isLoadingSilently } from '@app/core/http/load-silently';
import { RouterService } from '@app/core/navigation/router.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { AuthService, IntlHiddenCorpId } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem, OrderListQuery, OrderListResult } from '@app/mine/orders/records';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { groupRouteByDate } from './itinerary';
import { RouteListPageComponent } from './route-list-page.component';

/**
 * `block` adds the part that belongs to the business type. With an empty block, the order has a
 * type but no details.
 */
const order = (id: string, bizType: string, block: object): OrderListItem =>
  ({ id, bizType, totalAmount: 1, bookingTime: '', sortValues: [id], ...block }) as OrderListItem;
/**
 * The only leg has no departure city. So its arrival city can't count as home, and an `IntFlight`
 * made here leads to that city.
 */
const flight = (id: string, departureDate: string, arrivalCityName = '北京', bizType = 'Flight') =>
  order(id, bizType, { flight: { routes: [{ departureDate, arrivalCityName }] } });
const hotel = (id: string, checkInDate: string, cityName: string) =>
  order(id, 'Hotel', { hotel: { checkInDate, cityName } });

it('orders are grouped by departure, then by city', () => {
  const groups = groupRouteByDate([
    flight('evening', '2026-03-02 18:00'),
    flight('morning', '2026-03-02 08:00'),
    hotel('shanghai', '2026-03-02', '上海'),
    hotel('beijing', '2026-03-02', '北京'),
    flight('midnight', '2026-03-02', '上海'),
    order('car', 'Car', {}),
    order('broken', 'Hotel', {}),
  ]);
  const ids = groups.map(group => [
    group.departureTime,
    ...group.list.map(city => [city.arrivalCity, ...city.list.map(({ id }) => id)].join(' ')),
  ]);
  // A bare date is the beginning of every time on that day, so it sorts first. The sort is stable:
  // `midnight` comes after both hotels but joins the existing group of 上海. `car` has a type that
  // `tripOf` doesn't handle and `broken` has no hotel block, so both are missing.
  expect(ids).toEqual([
    ['2026-03-02', '上海 shanghai midnight', '北京 beijing'],
    ['2026-03-02 08:00', '北京 morning'],
    ['2026-03-02 18:00', '北京 evening'],
  ]);
});

/**
 * Each text is departure city, departure time, arrival time and arrival city, separated by "|". A
 * time left out becomes an empty string, not undefined, which is why `destinationOf` falls back to
 * the departure time with `||`.
 */
const legs = (...texts: string[]) =>
  texts.map(text => {
    const [departureCityName, departureDate, arrivalDate, arrivalCityName] = text.split('|');
    return { departureCityName, departureDate, arrivalDate, arrivalCityName };
  });
/**
 * Between these flights, the traveller is in 迪拜 from 06:00 to 08:00. These 2 hours are a change of
 * planes, not a stay.
 */
const [out, on] = [
  '上海|2026-03-02 00:30|2026-03-02 06:00|迪拜',
  '迪拜|2026-03-02 08:00|2026-03-02 12:00|伦敦',
];
// In the second case the stays are 2, 104, 27 and 0 hours, and 伦敦 is the first with at least 24.
// In the third, no stay reaches a day: 东京 has 8 hours and the return home counts 0, so the longest
// stay wins. In the fourth, the only city is the last one and counts as endless.
it.each([
  ['伦敦', [out, on]],
  [
    '伦敦',
    [out, on, '伦敦|2026-03-06 20:00|2026-03-07 06:00|迪拜', '迪拜|2026-03-08 09:00|2026-03-08 20:00|上海'],
  ],
  ['东京', ['上海|2026-03-02 08:00|2026-03-02 12:00|东京', '东京|2026-03-02 20:00|2026-03-02 22:00|上海']],
  ['北京', ['伦敦|2026-03-06 20:00|2026-03-07 14:00|北京']],
  // The gateway may leave out the arrival times.
  ['伦敦', ['上海|2026-03-02 00:30||迪拜', '迪拜|2026-03-02 08:00||伦敦']],
])('an international trip leads to %s, not to the city where the traveller changes planes', (city, texts) => {
  const [{ list }] = groupRouteByDate([order('1', 'IntFlight', { flight: { routes: legs(...texts) } })]);
  expect(list[0].arrivalCity).toBe(city);
});

/**
 * Creates the page and opens it as the app does. `answer` serves every request: a subject keeps
 * the request open until the test answers, and `defer` can give each request another response.
 */
async function open(corpId: string, answer: Observable<OrderListResult>) {
  const queries: OrderListQuery[] = [];
  const getOrders = (query: OrderListQuery) => {
    queries.push(query);
    return answer;
  };
  const sessionChange$ = new Subject<string>();
  TestBed.configureTestingModule({
    providers: [
      { provide: FrontUserOrderHttpService, useValue: { getOrders } },
      { provide: AuthService, useValue: { loginUserInfo: of({ corpId }) } },
      { provide: StorageService, useValue: { sessionChange$, getValue: async () => undefined } },
      { provide: RouterService, useValue: { getCurrentUrl: () => '' } },
    ],
  });
  const fixture = TestBed.createComponent(RouteListPageComponent);
  const tabs = TestBed.inject(TabChangeService);
  // The page subscribes to this event in its constructor, so it is created first.
  tabs.refreshRouteList();
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  // `text` is a function because the tests read the page again after later changes.
  return { fixture, tabs, queries, sessionChange$, text: () => fixture.nativeElement.textContent as string };
}

// The only order is an international flight. For `IntlHiddenCorpId`, `load` filters it out and the
// list is empty. Any other organisation keeps it, with its city.
it.each([
  [IntlHiddenCorpId, '无行程安排'],
  ['another', '东京'],
])('hides international orders for one organisation only: %s', async (corpId, expected) => {
  const orders = [flight('1', '2026-03-02 08:00', '东京', 'IntFlight')];
  const { text, queries } = await open(corpId, of({ orders, hasNext: false }));
  expect(text()).toContain(expected);
  // When the page opens, the tab bar and the page itself both ask for the list. Only one request may be sent.
  expect(queries).toEqual([{ pageSize: 10, queryCategory: 'ToTravel' }]);
});

// The code alone doesn't decide the text: `ErrorCode.empty` means "no trips" in a business error,
// but a fault in an unknown one.
it.each([
  ['no network', ErrorType.http, ErrorCode.offline, '请检查网络'],
  ['no trips', ErrorType.http, ErrorCode.notFound, '无行程安排'],
  ['no trips, as a business error', ErrorType.business, ErrorCode.empty, '无行程安排'],
  ["a response that can't be read", ErrorType.unknown, ErrorCode.empty, '系统维护中'],
  ['a fault of the gateway', ErrorType.http, ErrorCode.serverNoResponse, '系统维护中'],
])("shows the reason if the list can't be loaded: %s", async (_reason, type, code, expected) => {
  const failure = throwError(() => new AppError(type, code, ''));
  expect((await open('any', failure)).text()).toContain(expected);
});

// `open` has already made the first visit. The second finds a loaded list and sends nothing. After
// `refresh`, the third visit sends request 2 and resets the mark, so the fourth sends nothing
// again.
it('reloads after an order was changed on another page, and only then', async () => {
  const orders = [flight('1', '2026-03-02 08:00', '成都')];
  const { fixture, queries } = await open('any', of({ orders, hasNext: false }));
  fixture.componentInstance.ionViewWillEnter();
  expect(queries).toHaveLength(1);
  TestBed.inject(RefreshService).refresh();
  fixture.componentInstance.ionViewWillEnter();
  fixture.componentInstance.ionViewWillEnter();
  expect(queries).toHaveLength(2);
});

it("reloads all its orders silently after an order's page has shown another status", async () => {
  const wereSilent: boolean[] = [];
  // Runs anew for each request and notes whether it is silent. `push` returns the new length,
  // which numbers the response: the first has the orders 1-1 to 1-3.
  const answer = defer(() => {
    const page = wereSilent.push(isLoadingSilently());
    const orders = [1, 2, 3].map(row => ({
      ...flight(`${page}-${row}`, '2026-03-02'),
      status: 'WaitTicket',
    }));
    return of({ orders: orders as OrderListItem[], hasNext: true });
  });
  const { fixture } = await open('any', answer);
  // `orders` is protected, so the test reaches it through a cast.
  const { orders } = fixture.componentInstance as unknown as { orders: PagedList<OrderListItem> };
  orders.loadMore();
  TestBed.inject(RefreshService).orderLoaded({ id: '1-1', status: 'TicketSuccess' });
  fixture.componentInstance.ionViewWillEnter();
  // Two pages were loaded before the status of 1-1 changed. The reload therefore sends two
  // requests, both silent, and ends with 6 rows again.
  expect(wereSilent).toEqual([false, false, true, true]);
  expect(orders.rows()).toHaveLength(6);
});

// An empty list has no old trips to keep on screen, so this reload isn't silent, unlike the one in
// the test before.
it('shows that it loads, not that there are no trips, after the first trip was booked on another page', async () => {
  const trips = new Subject<OrderListResult>();
  // Each request takes the next answer. The second stays open until the test lets it fail, so the
  // loading state can be observed.
  const answers: Observable<OrderListResult>[] = [of({ orders: [], hasNext: false }), trips];
  const { fixture, text } = await open(
    'any',
    defer(() => answers.shift()!),
  );
  expect(text()).toContain('无行程安排');
  TestBed.inject(RefreshService).refresh();
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  expect(text()).not.toContain('无行程安排');
  trips.error(new AppError(ErrorType.http, ErrorCode.offline, ''));
  await fixture.whenStable();
  expect(text()).toContain('请检查网络');
});

it('after an identity switch, removes the old trips and ignores a late response', async () => {
  const answer = new Subject<OrderListResult>();
  const { fixture, sessionChange$, tabs, queries, text } = await open('any', answer);
  // The first request is still open here. Its response belongs to the old identity and arrives
  // only after the switch.
  sessionChange$.next('identity');
  answer.next({ orders: [flight('1', '2026-03-02 08:00', '成都')], hasNext: false });
  await fixture.whenStable();
  expect(text()).not.toContain('成都');
  tabs.refreshRouteList();
  fixture.componentInstance.ionViewWillEnter();
  // The abandoned request must not count as one on its way, or the new identity would never get
  // its own list.
  expect(queries).toHaveLength(2);
});
