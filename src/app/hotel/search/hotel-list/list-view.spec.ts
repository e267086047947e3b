import type { HotelSearchContext, HotelSearchParams } from '../../records';
import { nextRadius } from './hotel-query.service';
import { filterTabs, mapBlockOf } from './list-view';

it.each<[string, HotelSearchContext, (string | undefined)[]]>([
  ['no choice without filters', {}, [undefined, '', undefined, undefined]],
  [
    'the default order once the user has chosen it',
    { searchParams: { orderBy: 'Default' } },
    ['智能排序', '', undefined, undefined],
  ],
  [
    'all four filters',
    {
      locationType: 'MetroStation',
      searchParams: {
        orderBy: 'PriceAsc',
        condition: {
          position: '春熙路',
          brands: ['澜庭', '云栖'],
          hotelLevels: ['Five', 'Three'],
          priceRanges: [{ priceFrom: 300, priceTo: 100_000 }],
        },
      },
    },
    ['低价优先', '五星/钻,三星/钻,￥300以上', '春熙路', '澜庭,云栖'],
  ],
  [
    'no point of interest, which the search bar shows',
    { locationType: 'Poi', searchParams: { condition: { position: '环球中心' } } },
    [undefined, '', undefined, undefined],
  ],
])('the filter bar of the hotel list shows %s', (_case, context, texts) => {
  expect(filterTabs(context).map(({ desc }) => desc)).toEqual(texts);
});

// From the hotel list, the user can open a map. It shows only ten hotels: the first ten of the list, the next
// ten and so on, depending on how far the user has scrolled the list. Here the list has 45 hotels, each 100
// px high, so the last group has only five.
it.each([
  [0, 800, 0, 10],
  [1000, 800, 10, 10],
  [3700, 800, 30, 10],
  [4300, 200, 40, 5],
  [0, 3000, 0, 10],
])('at %i px on a screen of %i px, the map shows ten from %i on', (scrollTop, height, first, count) => {
  const rows = Array.from({ length: 45 }, (_, index) => index);
  const block = mapBlockOf(rows, { scrollTop, scrollHeight: 4500 }, height);
  expect([block[0], block.length]).toEqual([first, count]);
});

it.each<[HotelSearchParams & { pageSize?: number }, boolean, number]>([
  [{}, false, 10],
  [{ condition: { radius: 10 } }, false, 10],
  [{ condition: { radius: 5 } }, false, 15],
  [{ condition: { radius: 5 } }, true, 5],
  [{ condition: { radius: 5 }, pageSize: 20 }, true, 15],
  [{ condition: { radius: 0 } }, false, 0],
])('after %o with more results: %s, the next query has a radius of %i km', (query, hasNext, radius) => {
  expect(nextRadius(query, { hotels: [], hasNext })).toBe(radius);
});
