import { FilterName } from '@app/core/constants';
import { buildFilterSource, filterOffers, keptFilters, splitByCabin, withKeptFilters } from './list-filters';
import { defaultSortRule, nextRule, sortOffers } from './sorting';
import { alliance, sampleOffer, sampleSegment } from '@testing/int-flight-offers';

const star = { markingAirlineAlliances: [alliance('star')], operatingAirlineAlliances: [alliance('sky')] };
const offers = [
  sampleOffer([sampleSegment('MU501 PVG 12:00 NRT 16:00')], 900, 300),
  sampleOffer([sampleSegment('NH502 PVG 05:30 HND 09:00', star)], 1000, 100),
  sampleOffer(
    [sampleSegment('CA503 SHA 18:30 NRT 23:30', { ...star, codeShare: true, duration: 300 })],
    1100,
    100,
  ),
  sampleOffer([sampleSegment('MU504 PVG 08:00 NRT 15:00', { stops: [{ stayTime: 60 }] })], 800, 100),
  sampleOffer(
    [sampleSegment('KE505 PVG 09:00 ICN 12:00'), sampleSegment('JL506 ICN 14:00 NRT 16:00')],
    700,
    500,
  ),
];
const ids = (list: readonly { id: string }[]) => list.map(({ id }) => id);

const chosen = (filterName: string, ...keys: string[]) => ({
  filterName,
  isSelected: true,
  items: keys.map(key => ({ keyValue: { key, value: key }, isSelected: true })),
});

it.each([
  [FilterName.onlyDirect, ['direct'], ['MU501', 'NH502', 'CA503']],
  // MU501 departs at 12:00, so the filters "06:00-12:00" and "12:00-18:00" must both keep it. NH502 departs
  // at 05:30, and the page has no filter for the hours before 06:00.
  [FilterName.flightDate, ['1'], ['MU501', 'MU504', 'KE505-JL506']],
  [FilterName.flightDate, ['2'], ['MU501']],
  [FilterName.flightDate, ['1', '2', '3'], ['MU501', 'CA503', 'MU504', 'KE505-JL506']],
  // The airline filter looks only at the first flight of an offer.
  [FilterName.airline, ['JL'], []],
  [FilterName.airline, ['KE', 'CA'], ['CA503', 'KE505-JL506']],
  // The alliance filter looks at the airline that operates the flight.
  [FilterName.airlineAlliance, ['sky'], ['CA503']],
  [FilterName.departureAirport, ['SHA'], ['CA503']],
  [FilterName.arrivalAirport, ['HND'], ['NH502']],
])('the filter %s %j leaves %j', (name, keys, expected) => {
  expect(ids(filterOffers(offers, keptFilters([chosen(name, ...keys)])))).toEqual(expected);
});

it('each airline, alliance and airport is offered once', () => {
  const names = buildFilterSource(offers).map(({ items }) => items.slice(1).map(item => item.keyValue.key));
  expect(names.slice(2)).toEqual([
    ['MU', 'NH', 'CA', 'KE'],
    ['star', 'sky'],
    ['PVG', 'SHA'],
    ['NRT', 'HND'],
  ]);
});

it('a filter panel that was cleared filters nothing', () => {
  const groups = withKeptFilters(buildFilterSource(offers), [chosen(FilterName.airline, 'MU')]);
  expect(ids(filterOffers(offers, keptFilters(groups)))).toEqual(['MU501', 'MU504']);
  for (const item of groups.flatMap(({ items }) => items)) item.isSelected = false;
  expect(filterOffers(offers, keptFilters(groups))).toEqual(offers);
});

it.each([
  ['CY C Y', 'CF', 1, ''],
  ['CY Y', 'CF', 2, 'CF'],
  ['C', 'YW', 1, 'Y'],
  ['', 'C', 0, ''],
])(
  'of offers with the cabins "%s", a search for the cabins "%s" lists %i, and "%s" are sold out',
  (cabins, types, count, soldOut) => {
    const found = (cabins.match(/\w+/g) ?? []).map(flights =>
      sampleOffer([...flights].map((type, index) => sampleSegment(`MU${index} PVG 09:00 NRT 12:00 ${type}`))),
    );
    const split = splitByCabin(found, [...types]);
    expect([split.offers.length, split.soldOut.join('')]).toEqual([count, soldOut]);
  },
);

it('each tap changes the sort order, and the list starts with the lowest price including tax', () => {
  expect(ids(sortOffers(offers, defaultSortRule))).toEqual([
    'MU504',
    'NH502',
    'MU501',
    'CA503',
    'KE505-JL506',
  ]);
  const dearest = nextRule(defaultSortRule, 1);
  // Offers with the same price stay in the gateway's order, whether sorted up or down.
  expect(ids(sortOffers(offers, dearest))).toEqual(['MU501', 'CA503', 'KE505-JL506', 'NH502', 'MU504']);
  expect(sortOffers(offers, nextRule(dearest, 1))).toEqual(offers);
  expect(ids(sortOffers(offers, nextRule(dearest, 0)))[0]).toBe('NH502');
  // The number 2 stands for the button that sorts by travel time. KE505-JL506 flies for a shorter time than
  // CA503, but takes longer with the change of planes. MU504 has a stop.
  expect(ids(sortOffers(offers, nextRule(dearest, 2))).slice(2)).toEqual(['MU504', 'CA503', 'KE505-JL506']);
});
