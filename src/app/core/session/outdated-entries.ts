import { shortHash } from './short-hash';

const nameOf = (key: string): string => `outdated-${shortHash(key)}`;

/**
 * Returns undefined if `operation` throws an error. `localStorage` throws one if the browser blocks all
 * storage.
 */
function attempt<T>(operation: () => T): T | undefined {
  try {
    return operation();
  } catch {
    return undefined;
  }
}

/**
 * List of the keys whose value in the device's database (IndexedDB) is outdated, because the database didn't
 * respond to the last change. The list itself is in `localStorage`. After the next start, the app ignores the
 * outdated values. Otherwise it could restore the session of a user who has signed out.
 */
export const outdatedEntries = {
  add: (key: string): void => attempt(() => localStorage.setItem(nameOf(key), '')),
  delete: (key: string): void => attempt(() => localStorage.removeItem(nameOf(key))),
  has: (key: string): boolean => attempt(() => localStorage.getItem(nameOf(key)) !== null) ?? false,
};
