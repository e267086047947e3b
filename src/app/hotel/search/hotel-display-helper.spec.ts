/*
 * Checks the display texts and star values at the limits where the helper changes its answer. The
 * helper keeps no state, so each case calls it directly with a minimal hotel or filter.
 */
import type { HotelLevel } from '../hotel-constants';
import type { HotelPriceCondition } from '../records';
import { HotelDisplayHelper as helper } from './hotel-display-helper';

// An upper price of 1000 still gives a closed range, but 100000 is above the maximum and becomes
// "以上". A lower price of 1000 has reached the maximum, so the upper price no longer matters.
it.each<[HotelLevel[], HotelPriceCondition[], string]>([
  [['Three', 'Four'], [{ priceFrom: 150, priceTo: 300 }], '三星/钻,四星/钻,￥150-300 '],
  [[], [{ priceFrom: 600, priceTo: 1000 }], '￥600-1000 '],
  [[], [{ priceFrom: 300, priceTo: 100_000 }], '￥300以上'],
  [[], [{ priceFrom: 1000, priceTo: 100_000 }], '1000以上'],
  [['Five'], [], '五星/钻'],
  [[], [], ''],
])('describes the stars %j and the price %j', (levels, ranges, text) => {
  expect(helper.getPriceRangeDesc(ranges, levels)).toBe(text);
});

// Both limits are exclusive: 4 gets no praise, and 4.5 still gets the lower one.
it.each([
  [4, ''],
  [4.5, ' 非常棒'],
  [4.6, ' 棒极了'],
])('describes a score of %s with "%s"', (point, extDesc) => {
  const score = helper.getHotelScoreInfo({ hotelName: '', comments: { point } });
  expect(score).toEqual({ scoreDesc: String(point), extDesc });
});

it('shows grey stars only for an unknown level', () => {
  const stars = (hotelLevel?: string) =>
    helper
      .getHotelStars({ hotelName: '', hotelLevel: hotelLevel as HotelLevel })
      .map(Number)
      .join('');
  expect([stars(), stars('Three'), stars('Seven')]).toEqual(['1', '111', '00000']);
});

it('adds the district to an address only once', () => {
  const hotel = { district: '武侯区', address: '科技路1号' };
  const address = helper.getHotelAddress(hotel);
  // The second call passes in the finished address. The last value shows that the helper leaves
  // the hotel itself unchanged.
  expect([address, helper.getHotelAddress({ ...hotel, address }), hotel.address]).toEqual([
    '武侯区 科技路1号',
    '武侯区 科技路1号',
    '科技路1号',
  ]);
  expect(helper.getHotelAddress({ district: '武侯区' })).toBe('');
});
