import { clear, createStore, del, get, keys, set } from 'idb-keyval';

type Store = ReturnType<typeof createStore>;
const open = (): Store => createStore('travel', 'values');

let store = typeof indexedDB === 'undefined' ? undefined : open();

/** Phones close the connection now and then, in the background for instance; a new one goes on from there. */
async function use<T>(operation: (store?: Store) => Promise<T>): Promise<T> {
  const used = store;
  try {
    return await operation(used);
  } catch (error) {
    const isClosed = error instanceof DOMException && /^(InvalidState|Unknown)Error$/.test(error.name);
    if (!isClosed) throw error;
    if (store === used) store = open();
    return operation(store);
  }
}

/** The browser's database of structured values; each call fails where it is full or refused. */
export const valueDatabase = {
  isPresent: !!store,
  get: <T>(key: string): Promise<T | undefined> => use(opened => get<T>(key, opened)),
  set: (key: string, value: unknown): Promise<void> => use(opened => set(key, value, opened)),
  remove: (key: string): Promise<void> => use(opened => del(key, opened)),
  keys: (): Promise<string[]> => use(opened => keys<string>(opened)),
  clear: (): Promise<void> => use(opened => clear(opened)),
};
