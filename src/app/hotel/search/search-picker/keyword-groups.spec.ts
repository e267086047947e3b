/*
 * Checks which groups keywordGroups returns, in which order, and which of them can expand.
 */
import { keywordGroups } from './keyword-groups';

it('leaves out empty groups, and collapses those with more than two rows', () => {
  const brands = Array.from({ length: 9 }, (_, index) => ({ name: `b${index}` }));
  const city = {
    businessZones: [{ nameCn: '春熙路' }],
    metros: [{ name: '1号线', stations: [] }],
    hotPorts: [{ typeName: 'Airport', hotPorts: [] }],
  };
  // The history entry without a name is dropped, so one of two remains. Nine brands are one more
  // than a collapsed group shows, which makes that group expandable.
  const found = keywordGroups({ history: [{ name: '软件园' }, {}], brands, city });
  expect(found.map(({ type, list, canExpand }) => [type, list.length, canExpand])).toEqual([
    ['history', 1, undefined],
    ['Brand', 9, true],
    ['BusinessZone', 1, false],
    ['MetroStation', 1, true],
  ]);
  expect(found[2].list[0]).toMatchObject({ name: '春熙路', code: '春熙路' });
  expect(keywordGroups({ history: [], brands: [] })).toEqual([]);
});
