/*
 * Tests HotelListService together with the real search and query services; only the storage and
 * the HTTP client are replaced. Each request is recorded with a subject, through which the test
 * answers it at a moment of its choice. Answers can so arrive late or in the wrong order, which is
 * the main risk when conditions change quickly.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { StorageService } from '@app/core/session/storage.service';
import type { HotelSearchParams, HotelSearchResult } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { HotelListService } from './hotel-list.service';
import { HotelQueryService } from './hotel-query.service';

function setUp(params: HotelSearchParams) {
  const calls: { query: HotelSearchParams; answer: Subject<HotelSearchResult | null> }[] = [];
  const post = (_path: string, query: HotelSearchParams) => {
    const answer = new Subject<HotelSearchResult | null>();
    calls.push({ query, answer });
    return answer;
  };
  const storage = { sessionChange$: new Subject(), saveValue: () => Promise.resolve() };
  TestBed.configureTestingModule({
    providers: [
      HotelQueryService,
      HotelListService,
      { provide: StorageService, useValue: storage },
      { provide: ApiHttpClient, useValue: { post } },
    ],
  });
  const search = TestBed.inject(HotelSearchService);
  // Sets the conditions before the list service exists. Creating that service then starts the
  // first search, which is calls[0] in the tests.
  void search.updateSearchParams(params);
  return { search, calls, list: TestBed.inject(HotelListService) };
}

/**
 * The sort values make each cursor recognisable: the last of eight hotels has [8, 7].
 */
const hotels = (...names: string[]) =>
  names.map((hotelName, index) => ({ hotelName, sortValues: [names.length, index] }));

it('each change of the search reloads the list, and hotels of the previous search never appear', () => {
  const { search, calls, list } = setUp({ cityCode: '5101' });
  void search.updateOrderBy('PriceAsc');
  // The answer to the replaced search must have no effect, so the list is still loading.
  calls[0].answer.next({ hotels: hotels('old'), hasNext: false });
  expect(list.hotels.status()).toBe('loading');
  calls[1].answer.next({ hotels: hotels(...'abcdefgh'), hasNext: true });
  // Requests the second page as calls[2]. The change of brands then replaces it with calls[3]
  // before it is answered.
  list.hotels.loadMore();
  void search.updateBrands(['澜庭']);
  expect(list.hotels.rows()).toEqual([]);
  calls[2].answer.next({ hotels: hotels('next page'), hasNext: false });
  calls[3].answer.next({ hotels: hotels('new'), hasNext: false });
  expect(list.hotels.rows().map(({ hotelName }) => hotelName)).toEqual(['new']);
  // Only the request for the second page carries a cursor. The new search after it starts again
  // from the first page.
  expect(calls.map(({ query }) => [query.orderBy, query.searchAfter])).toEqual([
    [undefined, undefined],
    ['PriceAsc', undefined],
    ['PriceAsc', [8, 7]],
    ['PriceAsc', undefined],
  ]);
});

// The place brings coordinates, so the radius appears from the third request on and stays when the
// price filter is switched back.
it('keeps the filter for agreed prices when others change, and sends a radius only with a point', () => {
  const { search, calls, list } = setUp({ cityCode: '5101' });
  list.toggleProtocol();
  void search.updateLocationParams({ name: '塔' }, 'Poi', { longitude: 104, latitude: 30 });
  list.toggleProtocol();
  expect(calls.map(({ query }) => [query.searchProtocolType, query.condition?.radius])).toEqual([
    ['All', undefined],
    ['ProtocolPriceOnly', undefined],
    ['ProtocolPriceOnly', 10],
    ['All', 10],
  ]);
  // The radius belongs to the query alone and must not leak into the stored conditions.
  expect(search.searchParams?.condition).not.toHaveProperty('radius');
});

it('"确定" in a filter searches again, also without a change, but the choice of a hotel does not', () => {
  const { search, calls, list } = setUp({ cityCode: '5101', orderBy: 'PriceAsc' });
  calls[0].answer.next({ hotels: hotels('old'), hasNext: false });
  void search.setHotelId('H7');
  expect(calls).toHaveLength(1);
  // Sets the order that is already active, which must still send a second request.
  void search.updateOrderBy('PriceAsc');
  expect([calls.length, list.hotels.status()]).toEqual([2, 'loading']);
});

it.each([
  ['has no list of hotels', { hasNext: false }],
  ['is empty', null],
])('a search without results is empty, also when the response %s', (_, answer) => {
  const { search, calls, list } = setUp({ cityCode: '5101' });
  calls[0].answer.next(answer);
  expect(list.hotels.status()).toBe('empty');
  // A second search shows that an empty result doesn't stop later queries.
  void search.updateOrderBy('PriceAsc');
  calls[1].answer.next({ hotels: hotels('next'), hasNext: false });
  expect(list.hotels.status()).toBe('rows');
});
