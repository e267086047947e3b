/*
 * Checks the addresses and parameters that the HTTP clients produce, and the `loading` flag. Each
 * test subscribes to calls and then reads the recorded requests from the testing controller, which
 * stands in for the gateway. No interceptors are installed, so the requests appear just as the
 * clients built them.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment, getBaseUrl } from '../config/environment';
import { ApiHttpClient, ApiHttpClientWithLoading } from './api-http-client';
import { HttpService } from './http.service';

let gateway: HttpTestingController;
beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  gateway = TestBed.inject(HttpTestingController);
});

// In the first row, `_serverName` becomes "test-" and `_serverNo` becomes "-2". An online build
// drops both placeholders, although a name and a number are set.
it.each([
  [{ isOnline: false, serverName: 'test', serverNo: '2' }, 'https://test-gw-2.example'],
  [{ isOnline: false, serverName: 'test', serverNo: '' }, 'https://test-gw_serverNo.example'],
  [{ isOnline: true, serverName: 'test', serverNo: '2' }, 'https://gw.example'],
])('the build %o uses the gateway %s', (build, address) => {
  expect(getBaseUrl({ ...environment, ...build, baseUrl: 'https://_serverNamegw_serverNo.example' })).toBe(
    address,
  );
});

it('query parameters: dates are sent as milliseconds, and those without a value are kept', () => {
  // The null stays because `cog.nullValueHandling` is "include". An array is appended item by
  // item, so `ids` occurs twice under one key.
  const params = { date: new Date(5), keyword: null, ids: [1, 2] };
  TestBed.inject(ApiHttpClient).get('/x', params).subscribe();
  const sent = gateway.expectOne(request => request.url === '/x').request.params;
  expect(sent.keys()).toEqual(['date', 'keyword', 'ids']);
  expect(sent.get('date')).toBe('5');
  expect(sent.getAll('ids')).toEqual(['1', '2']);
});

it('gateway addresses consist of a path and a version', () => {
  const http = TestBed.inject(HttpService);
  http.post('flight/pricing').subscribe();
  http.post('/flight/pricing', {}, 'v2').subscribe();
  http.postBaseData('/resource-version/all').subscribe();
  http.get('/v1/dict').subscribe();
  // The third argument leaves out the "/front" prefix that the same path gets in the call before.
  http.get('/v1/dict', undefined, true).subscribe();
  http.getFromLocal('assets/json/area.json').subscribe();
  const sent = gateway.match(() => true).map(({ request }) => request);
  expect(sent.map(request => request.url)).toEqual([
    '/front/v1/flight/pricing',
    '/front/v2/flight/pricing',
    '/v1/resource-version/all',
    '/front/v1/dict',
    '/v1/dict',
    'assets/json/area.json',
  ]);
  expect(sent.map(request => request.headers.has('Accept'))).toEqual([true, true, true, false, false, false]);
  expect(http.paramsToString({})).toBe('?');
  expect(http.paramsToString({ a: 1, b: 'x' })).toBe('?a=1&b=x');
});

it('loading is true until the last running request has ended', () => {
  vi.useFakeTimers();
  const client = TestBed.inject(ApiHttpClientWithLoading);
  client.post('/a').subscribe();
  client.post('/b').subscribe({ error: () => undefined });
  const [first, second] = gateway.match(() => true);
  // The counter changes 10 ms after a request starts or ends, so `loading` is still false right
  // after both calls.
  expect(client.loading).toBe(false);
  vi.advanceTimersByTime(10);
  expect(client.loading).toBe(true);
  first.flush({});
  vi.advanceTimersByTime(10);
  expect(client.loading).toBe(true);
  // A failed request lowers the counter, too, because `finalize` also runs on errors.
  second.error(new ProgressEvent('error'));
  vi.advanceTimersByTime(10);
  expect(client.loading).toBe(false);
  vi.useRealTimers();
});
