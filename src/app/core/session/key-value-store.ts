import { Injectable } from '@angular/core';
import { clear, createStore, del, get, keys, set } from 'idb-keyval';
import type { UseStore } from 'idb-keyval';
import { getLogger } from '../logging/logger';

/**
 * The device's store of structured values; operations take effect in the order of the calls. What a full or
 * refused store does not take is kept in memory, so the app goes on until it is closed.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly logger = getLogger('KeyValueStore');
  private readonly store: UseStore | undefined =
    typeof indexedDB === 'undefined' ? undefined : createStore('travel', 'values');
  /** Entries that the device did not take; undefined stands for a removed one. */
  private readonly unsaved = new Map<string, unknown>();
  private readonly lastWrites = new Map<string, object>();

  async get<T>(key: string): Promise<T | undefined> {
    if (!this.unsaved.has(key)) {
      const stored = await this.attempt(store => get<T>(key, store));
      // An entry that failed to be written meanwhile is the newer one.
      if (!this.unsaved.has(key)) return stored;
    }
    return structuredClone(this.unsaved.get(key)) as T | undefined;
  }

  set(key: string, value: unknown): Promise<void> {
    return this.write(key, value, store => set(key, value, store));
  }

  remove(key: string): Promise<void> {
    return this.write(key, undefined, store => del(key, store));
  }

  async keys(): Promise<string[]> {
    const stored = (await this.attempt(store => keys<string>(store))) ?? [];
    const all = new Set([...stored, ...this.unsaved.keys()]);
    return [...all].filter(key => !this.unsaved.has(key) || this.unsaved.get(key) !== undefined);
  }

  async clear(): Promise<void> {
    this.unsaved.clear();
    this.lastWrites.clear();
    await this.attempt(store => clear(store));
  }

  private async write(
    key: string,
    value: unknown,
    operation: (store: UseStore) => Promise<void>,
  ): Promise<void> {
    const copy = structuredClone(value);
    const mine = {};
    this.lastWrites.set(key, mine);
    if (this.unsaved.has(key)) this.unsaved.set(key, copy);
    const saved = await this.attempt(store => operation(store).then(() => true));
    if (this.lastWrites.get(key) !== mine) return;
    if (saved) {
      this.unsaved.delete(key);
    } else {
      this.unsaved.set(key, copy);
      // The value before it must not come back at the next start.
      await this.attempt(store => del(key, store));
    }
  }

  private async attempt<T>(operation: (store: UseStore) => Promise<T>): Promise<T | undefined> {
    if (!this.store) return undefined;
    try {
      return await operation(this.store);
    } catch (error) {
      this.logger.warn('the device refused to store or read', error);
      return undefined;
    }
  }
}
