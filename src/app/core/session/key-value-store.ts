import { Injectable } from '@angular/core';
import { passengerDataKeys } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { getLogger } from '../logging/logger';

/**
 * The device's store of structured values; operations take effect in the order of the calls. What a full or
 * refused store does not take is kept in memory, so the app goes on until it is closed.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly logger = getLogger('KeyValueStore');
  /** Entries that the device did not take; undefined stands for a removed one. */
  private readonly unsaved = new Map<string, unknown>();
  private readonly lastWrites = new Map<string, object>();
  /** What one page leaves for the next has to be there as that slides in, however busy the device is. */
  private readonly fresh = new Map<string, unknown>();

  async get<T>(key: string): Promise<T | undefined> {
    if (this.fresh.has(key)) return structuredClone(this.fresh.get(key)) as T | undefined;
    if (!this.unsaved.has(key)) {
      const stored = await this.attempt(() => valueDatabase.get<T>(key));
      // An entry that failed to be written meanwhile is the newer one.
      if (!this.unsaved.has(key)) return stored;
    }
    return structuredClone(this.unsaved.get(key)) as T | undefined;
  }

  set(key: string, value: unknown): Promise<void> {
    return this.write(key, value, copy => valueDatabase.set(key, copy));
  }

  remove(key: string): Promise<void> {
    return this.write(key, undefined, () => valueDatabase.remove(key));
  }

  async keys(): Promise<string[]> {
    const stored = (await this.attempt(() => valueDatabase.keys())) ?? [];
    const all = new Set([...stored, ...this.unsaved.keys()]);
    return [...all].filter(key => !this.unsaved.has(key) || this.unsaved.get(key) !== undefined);
  }

  async clear(): Promise<void> {
    this.fresh.clear();
    this.unsaved.clear();
    this.lastWrites.clear();
    await this.attempt(() => valueDatabase.clear());
  }

  private async write(
    key: string,
    value: unknown,
    operation: (copy: unknown) => Promise<void>,
  ): Promise<void> {
    // The caller may go on changing its record.
    const copy = structuredClone(value);
    const mine = {};
    this.lastWrites.set(key, mine);
    this.keepFresh(key, copy);
    if (this.unsaved.has(key)) this.unsaved.set(key, copy);
    const saved = await this.attempt(() => operation(copy).then(() => true));
    if (this.lastWrites.get(key) !== mine) return;
    this.lastWrites.delete(key);
    if (saved) {
      this.unsaved.delete(key);
    } else {
      this.unsaved.set(key, copy);
      // The value before it must not come back at the next start.
      await this.attempt(() => valueDatabase.remove(key));
    }
  }

  /** For a moment only: other tabs of the browser write, too. */
  private keepFresh(key: string, copy: unknown): void {
    if (!passengerDataKeys.some(name => key.endsWith(name))) return;
    this.fresh.set(key, copy);
    setTimeout(() => this.fresh.get(key) === copy && this.fresh.delete(key), 3000);
  }

  private async attempt<T>(operation: () => Promise<T>): Promise<T | undefined> {
    if (!valueDatabase.isPresent) return undefined;
    try {
      return await operation();
    } catch (error) {
      this.logger.warn('the device refused to store or read', error);
      return undefined;
    }
  }
}
