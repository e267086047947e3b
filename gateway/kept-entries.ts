import { Refusal, pageOf } from './area.ts';
import type { Call, Handler } from './area.ts';
import { accountOf } from './session.ts';
import { newId, part } from './server-state.ts';

interface Entry {
  id?: string | null;
  defaulted?: boolean | null;
}

interface EntryListOptions<T extends Entry> {
  /**
   * The first part of the URL path of all calls for this list. For the user's postal addresses, it is
   * "/front/v1/customer/address/".
   */
  path: string;
  /** Query parameter that holds the id of an entry. */
  idName: string;
  /** Entries of the demo accounts, by account id. */
  seeds: () => Record<string, T[]>;
  /**
   * Checks an entry that the user adds or changes. Returns its fields as the gateway stores them, or throws
   * an error. `others` are the other entries of the user's list.
   */
  check: (body: T, others: readonly T[]) => Omit<T, 'id' | 'defaulted'>;
  missing: () => never;
}

/**
 * Returns the handlers of all calls for a list that belongs to an account, such as its addresses. One entry
 * of the list is marked as the default.
 */
export function keptEntries<T extends Entry>({
  path,
  idName,
  seeds,
  check,
  missing,
}: EntryListOptions<T>): Record<string, Handler> {
  const lists = part(() => new Map(Object.entries(seeds())));
  const entriesOf = (call: Call<object>): T[] => {
    const { id } = accountOf(call);
    const known = lists(call.serverState);
    if (!known.has(id)) known.set(id, []);
    return known.get(id)!;
  };
  const find = (entries: T[], id: unknown): T => entries.find(entry => entry.id === id) ?? missing();
  const markDefault = (entries: T[], chosen = entries.at(0)): void => {
    for (const entry of entries) entry.defaulted = entry === chosen;
  };

  return {
    [`${path}search`]: (call: Call<{ pageNumber?: number; pageSize?: number }>) =>
      pageOf(entriesOf(call), call.body),
    [`${path}create`]: (call: Call<T>) => {
      const entries = entriesOf(call);
      const entry = { ...check(call.body, entries), id: newId(), defaulted: false } as T;
      entries.unshift(entry);
      if (call.body.defaulted || entries.length === 1) markDefault(entries, entry);
      return '';
    },
    [`${path}update`]: (call: Call<T>) => {
      const entries = entriesOf(call);
      const entry = find(entries, call.body.id);
      const others = entries.filter(other => other !== entry);
      Object.assign(entry, check(call.body, others));
      if (call.body.defaulted) markDefault(entries, entry);
      // The user has unset the default entry: the first of the other entries becomes the default.
      else if (entry.defaulted) markDefault(entries, others.at(0) ?? entry);
      return '';
    },
    [`${path}setDefaulted`]: call => {
      const entries = entriesOf(call);
      markDefault(entries, find(entries, call.query[idName]));
      return '';
    },
    [`${path}delete`]: call => {
      const entries = entriesOf(call);
      const entry = find(entries, call.query[idName]);
      entries.splice(entries.indexOf(entry), 1);
      if (entry.defaulted) markDefault(entries);
      return '';
    },
  };
}

export const refuseWith =
  (code: number) =>
  (message: string): never => {
    throw new Refusal(code, message);
  };
