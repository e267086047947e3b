/*
 * Checks that filter groups are built from a flight list without duplicates, and that existing
 * groups are copied deeply. The tests address groups by index, so they also depend on the order of
 * the groups.
 */
import { FlightFilterSourceUtils } from './flight-filter-source-utils';

const flight = (airline: string, planeType: string, from: string) => ({
  airline,
  airlineName: `航司${airline}`,
  planeType,
  departure: { airportCode: from, airportName: `机场${from}` },
  arrival: { airportCode: 'CTU', airportName: '双流' },
});
/**
 * Airline, plane type and both airports each repeat somewhere in the list, so every derived group
 * has a duplicate to drop.
 */
const flights = [flight('MU', '320', 'SHA'), flight('CA', '738', 'PVG'), flight('MU', '320', 'PVG')];
const create = FlightFilterSourceUtils.createFilterSource;

it('offers each value of the flights once', () => {
  const groups = create(false, flights, []);
  expect(groups.map(group => [group.filterName, ...group.items.map(item => item.keyValue.key)])).toEqual([
    ['仅看直飞', '', 'direct'],
    ['起飞时间', 'all', '1', '2', '3', '4'],
    ['航空公司', 'all', 'MU', 'CA'],
    ['机型', 'all', '320', '738'],
    ['舱位', 'Y,W,C,F', 'Y', 'C,F'],
    ['起飞机场', 'all', 'SHA', 'PVG'],
    ['到达机场', 'all', 'CTU'],
  ]);
  expect(groups[1].items[1].keyValue.value).toBe('00:00--06:00');
  expect(create(false, flights, [], true).map(group => group.filterName)).not.toContain('航空公司');
});

it('returns a copy with the current choices, or new groups on a reset', () => {
  const current = create(false, flights, []);
  current[2].items[1].isSelected = true;
  // The empty flight list shows that the options come from `current`.
  const copy = create(false, [], current);
  expect(copy).toEqual(current);
  // A shallow copy would share this item, and `current` would lose its selection, too.
  copy[2].items[1].isSelected = false;
  expect(current[2].items[1].isSelected).toBe(true);
  expect(create(true, flights, current)[2].items[1].isSelected).toBe(false);
});
