import { TmcFlightSearchKey } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { KeyValueStore } from './key-value-store';

const values = new Map<string, unknown>();
let isFull: boolean;
/** Settled while the database answers. */
let answers: Promise<void>;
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

/** The database answers no more, until the function is called. */
function fallSilent(): () => void {
  let speak = () => {};
  answers = new Promise(done => (speak = done));
  return speak;
}

it('goes on with a full device, and never brings an old value back', async () => {
  const store = new KeyValueStore();
  await store.set('session', 'old');
  isFull = true;
  await store.set('session', { token: 'new' });
  expect(await store.get('session')).toEqual({ token: 'new' });
  expect(await new KeyValueStore().get('session')).toBeUndefined();

  isFull = false;
  await store.set('session', 'saved');
  expect(await new KeyValueStore().get('session')).toBe('saved');
});

it('works without any device store', async () => {
  valueDatabase.isPresent = false;
  const store = new KeyValueStore();
  void store.set('a', 1);
  void store.set('b', 2);
  void store.remove('a');
  expect(await store.get('a')).toBeUndefined();
  expect(await store.get('b')).toBe(2);
  await store.removeWhere(key => key === 'b');
  expect(await store.get('b')).toBeUndefined();
});

it('has at once what a page leaves for the next one, and soon what another tab has written since', async () => {
  const store = new KeyValueStore();
  const key = `emp-1${TmcFlightSearchKey.fill}`;
  const trip = { to: '成都' };
  const written = store.set(key, trip);
  trip.to = '北京';
  await written;
  fallSilent();
  expect(await store.get(key)).toEqual({ to: '成都' });
  answers = Promise.resolve();
  values.set(key, 'of another tab');
  vi.advanceTimersByTime(3000);
  expect(await store.get(key)).toBe('of another tab');
});

it('starts with a silent database, which takes over all that was written meanwhile', async () => {
  values.set('session', 'old').set('old-passengers', 'names').set('cities', 'all');
  const speak = fallSilent();
  const store = new KeyValueStore();
  const session = store.get('session');
  await vi.advanceTimersByTimeAsync(8000);
  expect(await session).toBeUndefined();

  // Nobody waits a second time.
  await store.set('session', 'new');
  await store.set('seat', 'window');
  await store.remove('seat');
  await store.removeWhere(key => key.endsWith('passengers'));
  await store.set('new-passengers', 'others');
  expect(await store.get('session')).toBe('new');
  expect(await store.get('seat')).toBeUndefined();

  speak();
  await vi.advanceTimersByTimeAsync(0);
  expect(Object.fromEntries(values)).toEqual({ session: 'new', cities: 'all', 'new-passengers': 'others' });
  expect(await store.get('cities')).toBe('all');
  expect(await new KeyValueStore().get('session')).toBe('new');
});

it('keeps the session of a database that falls silent later, and ends it for the next start, too', async () => {
  values.set('session', 'mine');
  const store = new KeyValueStore();
  await store.get('session');
  fallSilent();
  const asked = store.get('session');
  const removed = store.remove('session');
  await vi.advanceTimersByTimeAsync(8000);
  await removed;
  // Whoever signs out takes the token along before it goes.
  expect(await asked).toBe('mine');
  expect(await store.get('session')).toBeUndefined();

  // The app is closed before the removal has come through.
  answers = Promise.resolve();
  const next = new KeyValueStore();
  expect(await next.get('session')).toBeUndefined();
  await next.set('session', 'next');
  expect(await new KeyValueStore().get('session')).toBe('next');
});

it.each([
  { stored: 'old', expected: 'mine' },
  { stored: 'of another page', expected: 'of another page' },
])('repeats a write of a page that is back, unless something newer is stored: $stored', async test => {
  values.set('session', 'old');
  const store = new KeyValueStore();
  await store.get('session');
  valueDatabase.set = async (key, value, isOutdated) => {
    values.set('session', test.stored);
    if (!(await isOutdated!())) values.set(key, value);
  };
  await store.set('session', 'mine');
  expect(await store.get('session')).toBe(test.expected);
});
