import { createStore } from 'idb-keyval';

type Store = ReturnType<typeof createStore>;
const open = (): Store => createStore('travel', 'values');

/** Whether something newer is stored than what a write was to replace. */
type OutdatedCheck = () => Promise<boolean>;

let store = typeof indexedDB === 'undefined' ? undefined : open();

/** How often the browser has brought this page back, after another one had taken its place. */
let returns = 0;
addEventListener('pageshow', ({ persisted }) => (returns += Number(persisted)));

/** What a request has found or done. */
export const answerOf = <T>(asked: IDBRequest<T>, transaction: IDBTransaction): Promise<T> =>
  new Promise((done, failed) => {
    // A write counts once all of it is stored. Of a read, older browsers tell the end before they hand over the answer.
    if (transaction.mode === 'readwrite') transaction.oncomplete = () => done(asked.result);
    else asked.onsuccess = () => done(asked.result);
    asked.onerror = () => failed(asked.error);
    transaction.onabort = () => failed(transaction.error);
  });

/**
 * Makes a request that is done without the page: one that is left freezes as it is, and every later page would wait for
 * the end of its transaction.
 */
const ask = <T>(mode: IDBTransactionMode, request: (values: IDBObjectStore) => IDBRequest<T>): Promise<T> =>
  store!(mode, values => {
    const { transaction } = values;
    const asked = request(values);
    transaction.commit();
    return answerOf(asked, transaction);
  });

/**
 * Phones close the connection now and then, in the background for instance; a new one goes on from there. What was asked
 * as the page froze fails once that is back: by then a write may be outdated.
 */
async function persist<T>(operation: () => Promise<T>, isOutdated?: OutdatedCheck): Promise<T | undefined> {
  const [usedStore, returnsBefore] = [store, returns];
  try {
    return await operation();
  } catch (error) {
    const isClosed = error instanceof DOMException && /^(InvalidState|Unknown)Error$/.test(error.name);
    if (!isClosed) throw error;
    if (store === usedStore) store = open();
    if (returns !== returnsBefore && (await isOutdated?.())) return undefined;
    return operation();
  }
}

/** The browser's database of structured values; each call fails where it is full or refused, and may never end. */
export const valueDatabase = {
  isPresent: !!store,
  get: <T>(key: string): Promise<T | undefined> =>
    persist(() => ask<T | undefined>('readonly', values => values.get(key))),
  set: async (key: string, value: unknown, isOutdated?: OutdatedCheck): Promise<void> =>
    void (await persist(() => ask('readwrite', values => values.put(value, key)), isOutdated)),
  remove: (key: string, isOutdated?: OutdatedCheck): Promise<void> =>
    persist(() => ask('readwrite', values => values.delete(key)), isOutdated),
  keys: async (): Promise<string[]> =>
    ((await persist(() => ask('readonly', values => values.getAllKeys()))) ?? []) as string[],
};
