import { shortHash } from './short-hash';

const nameOf = (key: string): string => `outdated-${shortHash(key)}`;

/** Returns undefined if the browser blocks all storage, and so rejects the call. */
function attempt<T>(operation: () => T): T | undefined {
  try {
    return operation();
  } catch {
    return undefined;
  }
}

/**
 * Keys whose newer value is not in the database yet, because it doesn't respond. If the user signs out and
 * closes the app meanwhile, the next start must not restore the session.
 */
export const outdatedEntries = {
  add: (key: string): void => attempt(() => localStorage.setItem(nameOf(key), '')),
  delete: (key: string): void => attempt(() => localStorage.removeItem(nameOf(key))),
  has: (key: string): boolean => attempt(() => localStorage.getItem(nameOf(key)) !== null) ?? false,
};
