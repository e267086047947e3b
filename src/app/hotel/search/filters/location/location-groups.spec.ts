/*
 * Checks the functions behind the location filter against one small city: which groups are built
 * from it, where the panel opens for a searched place and how taps change its state.
 */
import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import { type HotelLocationChoice, locationGroups, openGroup, openPlace, tapItem } from './location-groups';

/**
 * The code is there to be dropped: the last test expects a chosen station to have a name and a
 * type only.
 */
const station = (name: string) => ({ name, code: `code-${name}` });
/**
 * 天府广场 lies on both lines, and `Hospital` is a type that the filter for hubs leaves out.
 */
const city: HotelCityBaseInfo = {
  counties: [{ name: '武侯区', code: '510107' }],
  metros: [
    { name: '1号线', stations: [station('天府广场'), station('金融城')] },
    { name: '2号线', stations: [station('天府广场'), station('春熙路')] },
  ],
  hotPorts: [
    { typeName: 'Hospital', hotPorts: [{ name: '第一医院' }] },
    { typeName: 'RailwayStation', hotPorts: [{ name: '成都站' }] },
  ],
};
const groups = locationGroups(city);
const shown = ({ group, line, place }: HotelLocationChoice) => [group?.type, line?.name, place?.name];

it('every city has the three main groups, and only hub types that the app knows', () => {
  expect(groups.map(({ type }) => type)).toEqual([
    'District',
    'BusinessZone',
    'MetroStation',
    'RailwayStation',
  ]);
  // A city without data still gets districts, business zones and metro lines, all empty.
  expect(locationGroups({})).toHaveLength(3);
});

it.each([
  ['at the districts if the search has no place', undefined, undefined, ['District', undefined, undefined]],
  [
    'at the metro line of the station in the search',
    'MetroStation',
    '春熙路',
    ['MetroStation', '2号线', '春熙路'],
  ],
  [
    'at the railway station in the search',
    'RailwayStation',
    '成都站',
    ['RailwayStation', undefined, '成都站'],
  ],
  [
    'at the districts if the search has a point of interest',
    'Poi',
    '环球中心',
    ['District', undefined, undefined],
  ],
])('the location filter opens %s', (_case, type, name, expected) => {
  // 春熙路 is only on the second line, so its case would fail if the panel just opened the first
  // line.
  expect(shown(openPlace(groups, type, name))).toEqual(expected);
});

it('only one place is chosen at a time, and looking at other lines keeps it', () => {
  // The skipped entry is the group of business zones, which is empty for this city.
  const [districts, , metro] = groups;
  let choice = tapItem(openPlace(groups), districts.list[0]);
  choice = openGroup(metro, choice.place);
  // 武侯区 is not a station, so the metro group opens at its first line while the district stays
  // chosen.
  expect(shown(choice)).toEqual(['MetroStation', '1号线', '武侯区']);
  choice = tapItem(choice, metro.list[1]);
  // Tapping a line changes the open line only; the place changes with the tap on a station below.
  expect(shown(choice)).toEqual(['MetroStation', '2号线', '武侯区']);
  choice = tapItem(choice, metro.list[1].list![1]);
  expect(choice.place).toEqual({ name: '春熙路', type: 'MetroStation' });
});
