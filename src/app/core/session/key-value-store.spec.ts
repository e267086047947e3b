import { TmcFlightSearchKey } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { KeyValueStore } from './key-value-store';

const values = new Map<string, unknown>();
let isFull: boolean;
const original = { ...valueDatabase };

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  values.clear();
  isFull = false;
  Object.assign(valueDatabase, {
    isPresent: true,
    get: async (key: string) => values.get(key),
    set: async (key: string, value: unknown) => {
      if (isFull) throw new DOMException('', 'QuotaExceededError');
      values.set(key, value);
    },
    remove: async (key: string) => void values.delete(key),
    keys: async () => [...values.keys()],
    clear: async () => values.clear(),
  });
});
afterEach(() => {
  Object.assign(valueDatabase, original);
  vi.restoreAllMocks();
});

it('goes on with a full device, and never brings an old value back', async () => {
  const store = new KeyValueStore();
  await store.set('session', 'old');
  isFull = true;
  await store.set('session', { token: 'new' });
  expect(await store.get('session')).toEqual({ token: 'new' });
  expect(await store.keys()).toEqual(['session']);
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
  expect(await store.keys()).toEqual(['b']);
  await store.clear();
  expect(await store.keys()).toEqual([]);
});

it('has at once what a page leaves for the next one, and soon what another tab has written since', async () => {
  vi.useFakeTimers();
  const store = new KeyValueStore();
  const key = `emp-1${TmcFlightSearchKey.fill}`;
  const isSlow = vi.spyOn(valueDatabase, 'get').mockReturnValue(new Promise(() => undefined));
  const trip = { to: '成都' };
  void store.set(key, trip);
  trip.to = '北京';
  expect(await store.get(key)).toEqual({ to: '成都' });
  isSlow.mockRestore();
  values.set(key, 'of another tab');
  vi.advanceTimersByTime(3000);
  expect(await store.get(key)).toBe('of another tab');
  vi.useRealTimers();
});
