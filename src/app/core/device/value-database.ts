import { createStore } from 'idb-keyval';

type Store = ReturnType<typeof createStore>;
const open = (): Store => createStore('travel', 'values');

/** Returns whether a newer value has been stored since the caller began to write its own. */
type OutdatedCheck = () => Promise<boolean>;

let store = typeof indexedDB === 'undefined' ? undefined : open();

/** How often the browser has restored this page from its back/forward cache. */
let cacheRestores = 0;
addEventListener('pageshow', ({ persisted }) => (cacheRestores += Number(persisted)));

/** Resolves with the result of a database request. */
export const answerOf = <T>(dbRequest: IDBRequest<T>, transaction: IDBTransaction): Promise<T> =>
  new Promise((done, failed) => {
    // A write has succeeded when its transaction is complete. A read has to wait for its result: in older
    // browsers, the event "complete" comes before the result.
    if (transaction.mode === 'readwrite') transaction.oncomplete = () => done(dbRequest.result);
    else dbRequest.onsuccess = () => done(dbRequest.result);
    dbRequest.onerror = () => failed(dbRequest.error);
    transaction.onabort = () => failed(transaction.error);
  });

/**
 * Runs one request to the database, and ends its transaction at once. When the user leaves for another
 * website, the browser may freeze the app. An open transaction would then block the database when the user
 * opens the app again.
 */
const runRequest = <T>(
  mode: IDBTransactionMode,
  request: (values: IDBObjectStore) => IDBRequest<T>,
): Promise<T> =>
  store!(mode, values => {
    const { transaction } = values;
    const dbRequest = request(values);
    transaction.commit();
    return answerOf(dbRequest, transaction);
  });

/**
 * Runs a database operation. Repeats it if the phone has closed the connection to the database, as it does
 * while the app is in the background. A write isn't repeated if a newer value has been stored in the
 * meantime.
 */
async function retryIfClosed<T>(
  operation: () => Promise<T>,
  isOutdated?: OutdatedCheck,
): Promise<T | undefined> {
  const [usedStore, restoresBefore] = [store, cacheRestores];
  try {
    return await operation();
  } catch (error) {
    const isClosed = error instanceof DOMException && /^(InvalidState|Unknown)Error$/.test(error.name);
    if (!isClosed) throw error;
    if (store === usedStore) store = open();
    if (cacheRestores !== restoresBefore && (await isOutdated?.())) return undefined;
    return operation();
  }
}

/**
 * Key-value storage in IndexedDB. A call fails if the storage is full or forbidden. On some devices, a call
 * never ends at all, so callers must stop waiting after a while, as `KeyValueStore` does. Its comment says which
 * value it returns then.
 */
export const valueDatabase = {
  isPresent: !!store,
  get: <T>(key: string): Promise<T | undefined> =>
    retryIfClosed(() => runRequest<T | undefined>('readonly', values => values.get(key))),
  set: async (key: string, value: unknown, isOutdated?: OutdatedCheck): Promise<void> =>
    void (await retryIfClosed(() => runRequest('readwrite', values => values.put(value, key)), isOutdated)),
  remove: (key: string, isOutdated?: OutdatedCheck): Promise<void> =>
    retryIfClosed(() => runRequest('readwrite', values => values.delete(key)), isOutdated),
  keys: async (): Promise<string[]> =>
    ((await retryIfClosed(() => runRequest('readonly', values => values.getAllKeys()))) ?? []) as string[],
};
