/*
 * Checks how taps on grades, price limits and slider positions become filter fields and
 * descriptions.
 */
import { IntHotelFilterOptions } from '@app/shared/format/hotel/int-hotel-filter-options';
import { IntHotelPriceChoice, conditionOf, descOf, filterOf, withTapped } from './price-condition';

it.each([
  ['三钻/舒适', ['3']],
  ['三钻/舒适 四钻/高档', ['3', '4']],
  ['经济型 三钻/舒适 四钻/高档 五钻/豪华', []],
  ['三钻/舒适 不限', []],
])('taps on %s filter by %o', (taps, starRatings) => {
  // Replays the taps from left to right on the initial list. In the third row, the fourth tap
  // completes the grades, so "不限" replaces them and no rating remains.
  const all = taps.split(' ').reduce(withTapped, IntHotelFilterOptions.getDiamondList());
  expect(filterOf(conditionOf(undefined, all)).starRatings).toEqual(starRatings);
});

it('1000 means no upper limit, and the lower price stays below it', () => {
  // The lower price is cut to 950, one step below the maximum, and the upper one to 1000.
  const condition = conditionOf({ priceFrom: 1000, priceTo: 100_000 }, []);
  expect(filterOf(condition).priceRange).toEqual({ from: 950, to: 1000 });
  expect(descOf(condition)).toBe('￥950以上');
});

it.each([
  [300, { lower: 300, upper: 350 }, '￥300-350'],
  [1000, { lower: 950, upper: 1000 }, '￥950以上'],
])('slider knobs that meet at %i move apart', (price, slider, desc) => {
  const choice = new IntHotelPriceChoice();
  // At 300 the upper knob moves up one step. At 1000 there is no room above, so the lower knob
  // moves down.
  choice.endDrag({ lower: price, upper: price });
  expect([choice.slider(), choice.priceDesc()]).toEqual([slider, desc]);
  expect(conditionOf(choice.ranges()?.[0], []).desc).toBe(desc);
});
