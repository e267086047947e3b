/*
 * Runs the pick history against a storage that is only a map, and checks both what it shows and
 * what it stores. `setUp` loads the history before a test uses it, because `remember` does nothing
 * until a load has found the user and set the key.
 */
import { TestBed } from '@angular/core/testing';
import { StorageService } from '@app/core/session/storage.service';
import type { TravelEmployee } from '../../records';
import { PickHistory } from './pick-history';

/**
 * Numbers become strings because the history compares ids with `!==`.
 */
const rows = (...ids: (string | number)[]) => ids.map(id => ({ employeeId: String(id) }));

/**
 * The name given to `PickHistory`, an underscore and the id of the current user, here `me`.
 */
const key = 'employee-history-key_me';

async function setUp(stored: unknown, hidden = '') {
  const values = new Map([[key, stored]]);
  const storage = {
    getCurrentUser: async () => ({ id: 'me' }),
    getValue: async (key: string) => values.get(key),
    saveValue: async (key: string, value: unknown) => void values.set(key, value),
  };
  TestBed.configureTestingModule({ providers: [{ provide: StorageService, useValue: storage }] });
  const history = TestBed.runInInjectionContext(() => new PickHistory('employee-history-key'));
  await history.load(id => id === hidden);
  // Reads the storage, not `history.rows`, which stays as it was at the last load.
  const ids = () => (values.get(key) as { employeeId: string }[]).map(row => row.employeeId).join();
  return { history, values, ids };
}

it('keeps the last twelve picks, the latest first and each colleague once', async () => {
  const { history, ids } = await setUp(rows(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12));
  // The picks go in one by one: `a` pushes out 12 and `b` pushes out 11. Colleague 3 only moves
  // from its old place to the front, so 10 stays and twelve remain.
  await history.remember(rows('a', 'b', 3));
  expect(ids()).toBe('3,b,a,1,2,4,5,6,7,8,9,10');
  await history.remember(rows('c'));
  expect(ids()).toBe('c,3,b,a,1,2,4,5,6,7,8,9');
});

it('removes the colleagues whom the page hides at the next pick', async () => {
  const { history, ids } = await setUp(rows(1, 2, 3), '2');
  expect(history.rows()).toEqual(rows(1, 3));
  // An empty pick adds nobody but still saves, and this save is what removes the hidden 2 from the
  // storage.
  await history.remember([]);
  expect(ids()).toBe('1,3');
});

it('stores no documents or phone numbers of a colleague on the device', async () => {
  const { history, values } = await setUp(undefined);
  const added: TravelEmployee & { employeeId: string } = {
    id: '1',
    employeeId: '1',
    surnameCn: '林',
    mobile: '13800138000',
    employeeDocs: [{ docType: 'IdCard', docNo: '320106198904122719' }],
  };
  await history.remember([added]);
  // The fields that this colleague lacks are undefined in the stored row, and JSON leaves those
  // out.
  expect(JSON.stringify(values.get(key))).toBe('[{"employeeId":"1","surnameCn":"林"}]');
});

it('shows no colleagues whom another user of the device has picked', async () => {
  const { history, values } = await setUp(undefined);
  values.set('employee-history-key_other', rows(1));
  await history.load(() => false);
  expect(history.rows()).toEqual([]);
});
