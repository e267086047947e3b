import { KeyValueStore } from './key-value-store';

/** A device store that can be made to refuse; enough of the browser's own for what is asked here. */
vi.mock('idb-keyval', () => {
  const values = new Map<string, unknown>();
  const device = { values, isFull: false };
  return {
    device,
    createStore: () => () => undefined,
    get: async (key: string) => values.get(key),
    set: async (key: string, value: unknown) => {
      if (device.isFull) throw new DOMException('', 'QuotaExceededError');
      values.set(key, value);
    },
    del: async (key: string) => void values.delete(key),
    keys: async () => [...values.keys()],
    clear: async () => values.clear(),
  };
});
const { device } = (await import('idb-keyval')) as unknown as {
  device: { values: Map<string, unknown>; isFull: boolean };
};

beforeEach(() => {
  vi.stubGlobal('indexedDB', {});
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  device.values.clear();
  device.isFull = false;
});
afterEach(() => vi.unstubAllGlobals());

it('goes on with a full device, and never brings an old value back', async () => {
  const store = new KeyValueStore();
  await store.set('session', 'old');
  device.isFull = true;
  await store.set('session', { token: 'new' });
  expect(await store.get('session')).toEqual({ token: 'new' });
  expect(await store.keys()).toEqual(['session']);
  expect(await new KeyValueStore().get('session')).toBeUndefined();

  device.isFull = false;
  await store.set('session', 'saved');
  expect(await new KeyValueStore().get('session')).toBe('saved');
});

it('works without any device store', async () => {
  vi.stubGlobal('indexedDB', undefined);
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
