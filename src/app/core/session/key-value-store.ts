import { Injectable } from '@angular/core';
import { lifetimeOf } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { getLogger } from '../logging/logger';
import { outdatedEntries } from './outdated-entries';

/** Seconds to wait for a database that doesn't respond. */
const maxWaitSeconds = 8;

interface Write {
  value: unknown;
}

/**
 * Stores values on the device, in the order of the calls. The phone's database (IndexedDB) may fail, so a value
 * can also be in memory. `get` takes the first of these places that has the value:
 *
 * 1. `unsaved`, until the database has stored the latest change. If the phone's storage is full or forbidden, this
 *    lasts until the app closes.
 * 2. `seen`, for three seconds after a page has stored the value for the next page (`fresh`). On a busy phone, the
 *    database would respond only after that page has opened.
 * 3. The database. If it didn't respond to the last change, its value is outdated, and `get` returns undefined.
 *    Otherwise, a user who has signed out and closed the app would be signed in again at the next start. The list
 *    `outdatedEntries` is in `localStorage`, since the database can't store it.
 * 4. `seen`, if the database doesn't respond to `get`: the value that the app last read or wrote there. So the user
 *    stays signed in until the app closes.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly logger = getLogger('KeyValueStore');
  /**
   * The stored values when the app last read or wrote them. Another browser tab may have changed them since.
   */
  private readonly seen = new Map<string, unknown>();
  /** Latest writes that are not on the device yet, or don't fit there. `undefined` means a removed entry. */
  private readonly unsaved = new Map<string, Write>();
  /** The latest changes of data that a page has just stored for the next one, see `keepFresh`. */
  private readonly fresh = new Map<string, Write>();
  private isDatabaseUnresponsive = false;

  async get<T>(key: string): Promise<T | undefined> {
    let value = this.valueOf(key);
    if (!this.fresh.has(key) && !this.unsaved.has(key)) {
      const stored = await this.waitFor(this.attempt(() => valueDatabase.get(key)));
      if (stored) {
        value = outdatedEntries.has(key) ? undefined : stored.answer;
        this.seen.set(key, value);
      }
    }
    return structuredClone(value) as T | undefined;
  }

  set(key: string, value: unknown): Promise<void> {
    // The caller may change the record later.
    const write = { value: structuredClone(value) };
    return this.write(key, write, isOutdated => valueDatabase.set(key, write.value, isOutdated));
  }

  remove(key: string): Promise<void> {
    return this.write(key, { value: undefined }, isOutdated => valueDatabase.remove(key, isOutdated));
  }

  /**
   * Removes all entries for whose keys `shouldRemove` returns true. If the database is slow, some of them are
   * removed only after this method has ended. Entries that are written in the meantime stay.
   */
  async removeWhere(shouldRemove: (key: string) => boolean): Promise<void> {
    const removeAll = (keys: string[]) => Promise.all(keys.filter(shouldRemove).map(key => this.remove(key)));
    const known = [...new Set([...this.seen.keys(), ...this.unsaved.keys()])].filter(
      key => this.valueOf(key) !== undefined,
    );
    const stored = this.attempt(() => valueDatabase.keys());
    const others = stored.then(keys => removeAll((keys?.answer ?? []).filter(key => !this.unsaved.has(key))));
    await Promise.all([removeAll(known), this.waitFor(others)]);
  }

  /** Waits until the database has responded, which may never happen. Until then, `get` may miss values. */
  async whenAnswered(): Promise<void> {
    await this.attempt(() => valueDatabase.get(''));
    this.isDatabaseUnresponsive = false;
  }

  /** Returns the latest value that the app knows without asking the database. */
  private valueOf(key: string): unknown {
    const write = this.unsaved.get(key);
    return write ? write.value : this.seen.get(key);
  }

  private async write(
    key: string,
    write: Write,
    operation: (isOutdated: () => Promise<boolean>) => Promise<void>,
  ): Promise<void> {
    this.unsaved.set(key, write);
    this.keepFresh(key, write);
    const isOutdated = async () => this.unsaved.get(key) !== write || (await this.hasChanged(key));
    await this.waitFor(this.save(key, write, () => operation(isOutdated)));
    if (this.isDatabaseUnresponsive && this.unsaved.get(key) === write) outdatedEntries.add(key);
  }

  private async save(key: string, write: Write, operation: () => Promise<void>): Promise<void> {
    const saved = await this.attempt(operation);
    if (this.unsaved.get(key) !== write) return;
    if (saved) {
      this.seen.set(key, write.value);
      this.unsaved.delete(key);
      outdatedEntries.delete(key);
    } else {
      // The new value could not be stored. The old one must not come back at the next start.
      await this.attempt(() => valueDatabase.remove(key));
    }
  }

  /**
   * Whether the stored value has changed since the app last read or wrote it, for example in another browser
   * tab.
   */
  private async hasChanged(key: string): Promise<boolean> {
    if (!this.seen.has(key)) return false;
    return JSON.stringify(await valueDatabase.get(key)) !== JSON.stringify(this.seen.get(key));
  }

  /**
   * Lets `get` return data for the next page from memory, without waiting for the database. After three
   * seconds, `get` reads the database again: another browser tab may have changed the data.
   */
  private keepFresh(key: string, write: Write): void {
    if (lifetimeOf(key) !== 'identity') return;
    this.fresh.set(key, write);
    setTimeout(() => this.fresh.get(key) === write && this.fresh.delete(key), 3000);
  }

  private async attempt<T>(operation: () => Promise<T>): Promise<{ answer: T } | undefined> {
    if (!valueDatabase.isPresent) return undefined;
    try {
      return { answer: await operation() };
    } catch (error) {
      this.logger.warn('the device refused to store or read', error);
      return undefined;
    }
  }

  /** The database's response, or undefined if there is none in time. */
  private async waitFor<T>(answer: Promise<T>): Promise<T | undefined> {
    let isWaiting = true;
    const response = answer.then(value => {
      isWaiting = this.isDatabaseUnresponsive = false;
      return value;
    });
    const patienceEnds = async () => {
      // Wait in steps of a second. While a phone sleeps, the database can't respond, but a single long timer
      // would go on and end as soon as the phone wakes up.
      for (let second = 0; second < maxWaitSeconds && isWaiting && !this.isDatabaseUnresponsive; second++) {
        await new Promise(done => setTimeout(done, 1000));
      }
      this.isDatabaseUnresponsive ||= isWaiting;
      return undefined;
    };
    return Promise.race([response, patienceEnds()]);
  }
}
