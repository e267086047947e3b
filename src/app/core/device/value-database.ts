import { clear, createStore, del, get, keys, set } from 'idb-keyval';

const store = typeof indexedDB === 'undefined' ? undefined : createStore('travel', 'values');

/** The browser's database of structured values; each call fails where it is full or refused. */
export const valueDatabase = {
  isPresent: !!store,
  get: <T>(key: string): Promise<T | undefined> => get<T>(key, store),
  set: (key: string, value: unknown): Promise<void> => set(key, value, store),
  remove: (key: string): Promise<void> => del(key, store),
  keys: (): Promise<string[]> => keys<string>(store),
  clear: (): Promise<void> => clear(store),
};
