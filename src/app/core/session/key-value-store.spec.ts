/*
 * Runs `KeyValueStore` against a fake `valueDatabase` that keeps its data in the map `values`. The
 * tests make the database full, silent or absent through `isFull`, `answers` and `isPresent`, and
 * move the time with fake timers. A second `KeyValueStore` on the same map stands for another
 * start of the app, so it shows what has really been stored.
 */
import { TmcFlightSearchKey } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { KeyValueStore } from './key-value-store';

const values = new Map<string, unknown>();
let isFull: boolean;
/** Resolved if the database responds, pending if it doesn't. */
let answers: Promise<void>;
/**
 * `Object.assign` below overwrites the methods of the shared object, which `vi.restoreAllMocks`
 * doesn't undo. This copy brings them back.
 */
const original = { ...valueDatabase };

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  values.clear();
  localStorage.clear();
  isFull = false;
  answers = Promise.resolve();
  Object.assign(valueDatabase, {
    isPresent: true,
    // Each call waits for the promise that `answers` holds at the time of the call. A call made
    // during a silence therefore stays pending until `speak` runs, even if a test assigns a new
    // promise to `answers` later.
    get: (key: string) => answers.then(() => values.get(key)),
    set: async (key: string, value: unknown) => {
      await answers;
      if (isFull) throw new DOMException('', 'QuotaExceededError');
      values.set(key, value);
    },
    remove: (key: string) => answers.then(() => void values.delete(key)),
    keys: () => answers.then(() => [...values.keys()]),
  });
});
afterEach(() => {
  Object.assign(valueDatabase, original);
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Stops the database's responses until the returned function is called. */
function fallSilent(): () => void {
  // The promise runs its callback at once, so `speak` is already the resolving function when it is
  // returned.
  let speak = () => {};
  answers = new Promise(done => (speak = done));
  return speak;
}

it('keeps new values in memory if the device is full, and never returns an old value', async () => {
  const store = new KeyValueStore();
  await store.set('session', 'old');
  isFull = true;
  await store.set('session', { token: 'new' });
  expect(await store.get('session')).toEqual({ token: 'new' });
  // The new value couldn't be stored, but 'old' must be gone too. Otherwise the next start would
  // bring back an outdated session.
  expect(await new KeyValueStore().get('session')).toBeUndefined();

  isFull = false;
  await store.set('session', 'saved');
  expect(await new KeyValueStore().get('session')).toBe('saved');
});

it('works without a database', async () => {
  valueDatabase.isPresent = false;
  const store = new KeyValueStore();
  // These calls aren't awaited, so the reads below also check that the store keeps the order of
  // the calls: 'a' is set and then removed.
  void store.set('a', 1);
  void store.set('b', 2);
  void store.remove('a');
  expect(await store.get('a')).toBeUndefined();
  expect(await store.get('b')).toBe(2);
  await store.removeWhere(key => key === 'b');
  expect(await store.get('b')).toBeUndefined();
});

it('returns at once what another page has written, and after 3 seconds what another tab has written since', async () => {
  const store = new KeyValueStore();
  const key = `emp-1${TmcFlightSearchKey.fill}`;
  const trip = { to: '成都' };
  const written = store.set(key, trip);
  // Changes the object while the write is still under way. The store must keep the value as it was
  // at the call, so '成都' is expected below.
  trip.to = '北京';
  await written;
  fallSilent();
  expect(await store.get(key)).toEqual({ to: '成都' });
  answers = Promise.resolve();
  values.set(key, 'of another tab');
  vi.advanceTimersByTime(3000);
  expect(await store.get(key)).toBe('of another tab');
});

it('works while the database does not respond, and stores all changes when it does', async () => {
  values.set('session', 'old').set('old-passengers', 'names').set('cities', 'all');
  const speak = fallSilent();
  const store = new KeyValueStore();
  const session = store.get('session');
  await vi.advanceTimersByTimeAsync(8000);
  // The read gives up with undefined instead of waiting forever, although 'old' is in the
  // database.
  expect(await session).toBeUndefined();

  // The database hasn't responded before, so later calls don't wait for it.
  await store.set('session', 'new');
  await store.set('seat', 'window');
  await store.remove('seat');
  await store.removeWhere(key => key.endsWith('passengers'));
  // This key also ends in 'passengers', but is set after `removeWhere`. It must survive when the
  // changes reach the database, while 'old-passengers' goes.
  await store.set('new-passengers', 'others');
  expect(await store.get('session')).toBe('new');
  expect(await store.get('seat')).toBeUndefined();

  speak();
  // Advancing by 0 ms lets the pending promises run, so that the delayed changes reach `values`.
  await vi.advanceTimersByTimeAsync(0);
  expect(Object.fromEntries(values)).toEqual({ session: 'new', cities: 'all', 'new-passengers': 'others' });
  expect(await store.get('cities')).toBe('all');
  expect(await new KeyValueStore().get('session')).toBe('new');
});

it('a session that is removed while the database does not respond stays removed at the next start', async () => {
  values.set('session', 'mine');
  const store = new KeyValueStore();
  // The database answers once here. The test above covers a database that has been silent from the
  // start.
  await store.get('session');
  fallSilent();
  const session = store.get('session');
  const removed = store.remove('session');
  await vi.advanceTimersByTimeAsync(8000);
  await removed;
  // A value that was requested before its removal must still arrive: the request that signs out needs the
  // token.
  expect(await session).toBe('mine');
  expect(await store.get('session')).toBeUndefined();

  // The user has closed the app before the database could remove the session, and starts it again. The
  // session must not come back.
  answers = Promise.resolve();
  // The removal still waits for the silent promise, so `values` still contains 'mine'. The new
  // store must know of the removal from elsewhere.
  const next = new KeyValueStore();
  expect(await next.get('session')).toBeUndefined();
  await next.set('session', 'next');
  // The remembered removal must not hide a value that is written later.
  expect(await new KeyValueStore().get('session')).toBe('next');
});

it.each([
  { stored: 'old', expected: 'mine' },
  { stored: 'of another page', expected: 'of another page' },
])('repeats a write after the page was frozen, unless a newer value is stored: $stored', async test => {
  values.set('session', 'old');
  const store = new KeyValueStore();
  await store.get('session');
  // Simulates a write during which the page was frozen: the stored value is set first, then
  // `isOutdated` decides whether to write. 'old' is what the store had read before, so 'mine'
  // replaces it. 'of another page' is newer and stays.
  valueDatabase.set = async (key, value, isOutdated) => {
    values.set('session', test.stored);
    if (!(await isOutdated!())) values.set(key, value);
  };
  await store.set('session', 'mine');
  // In the second case the store must also give up its own 'mine' and return the value that is
  // stored.
  expect(await store.get('session')).toBe(test.expected);
});
