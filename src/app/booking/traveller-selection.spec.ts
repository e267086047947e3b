/*
 * Runs one selection through a chain of edits and checks the lists it emits.
 */
import { TravellerSelection } from './traveller-selection';

it('each traveller is listed once, and every change is emitted', () => {
  const selection = new TravellerSelection<{ id?: string; mobile?: string }>();
  const emitted: (string | undefined)[][] = [];
  selection.changed$.subscribe(list => emitted.push(list.map(({ id }) => id)));

  // Travellers without an id are never taken for each other.
  selection.add([{ id: '1' }, { id: '2' }, { id: '2' }, {}, {}]);
  expect(selection.add([{ id: '1' }])).toEqual([]);
  selection.replace({ id: '2', mobile: '138' });
  selection.replace({});
  selection.remove(0);
  selection.remove(9);
  expect(selection.list()).toEqual([{ id: '2', mobile: '138' }, {}, {}, {}]);
  selection.clear();
  selection.clear();
  // Eight calls emit five lists: adding a known id, removing place 9 and clearing an empty list
  // change nothing.
  expect(emitted.map(list => list.length)).toEqual([4, 4, 5, 4, 0]);
});
