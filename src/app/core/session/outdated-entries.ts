import { shortHash } from './short-hash';

const nameOf = (key: string): string => `outdated-${shortHash(key)}`;

/** Browsers that keep nothing for the app refuse this, too. */
function attempt<T>(operation: () => T): T | undefined {
  try {
    return operation();
  } catch {
    return undefined;
  }
}

/**
 * Entries of the device's database whose newer value waits for it to answer. Whoever signs out meanwhile and closes the
 * app must not be signed in at its next start.
 */
export const outdatedEntries = {
  add: (key: string): void => attempt(() => localStorage.setItem(nameOf(key), '')),
  delete: (key: string): void => attempt(() => localStorage.removeItem(nameOf(key))),
  has: (key: string): boolean => attempt(() => localStorage.getItem(nameOf(key)) !== null) ?? false,
};
