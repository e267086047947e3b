import { Injectable } from '@angular/core';
import { lifetimeOf } from '../constants/storage-keys';
import { valueDatabase } from '../device/value-database';
import { getLogger } from '../logging/logger';
import { outdatedEntries } from './outdated-entries';

/** How many seconds anybody waits for a silent database. */
const patience = 8;

interface Write {
  value: unknown;
}

/**
 * The device's store of structured values; operations take effect in the order of the calls. What a full, refused or
 * silent store does not take is kept in memory, so the app goes on until it is closed. A silent one takes it as soon as
 * it answers.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly logger = getLogger('KeyValueStore');
  /** What the device held when this page last read or wrote there. */
  private readonly seen = new Map<string, unknown>();
  /** Last writes that the device did not take, or not yet; undefined stands for a removed entry. */
  private readonly unsaved = new Map<string, Write>();
  /** What one page leaves for the next has to be there as that slides in, however busy the device is. */
  private readonly fresh = new Map<string, Write>();
  private isSilent = false;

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
    // The caller may go on changing its record.
    const write = { value: structuredClone(value) };
    return this.write(key, write, isOutdated => valueDatabase.set(key, write.value, isOutdated));
  }

  remove(key: string): Promise<void> {
    return this.write(key, { value: undefined }, isOutdated => valueDatabase.remove(key, isOutdated));
  }

  /** Also what a silent database tells of only later, but nothing that is written from now on. */
  async removeWhere(isLeft: (key: string) => boolean): Promise<void> {
    const removeAll = (keys: string[]) => Promise.all(keys.filter(isLeft).map(key => this.remove(key)));
    const known = [...new Set([...this.seen.keys(), ...this.unsaved.keys()])].filter(
      key => this.valueOf(key) !== undefined,
    );
    const stored = this.attempt(() => valueDatabase.keys());
    const others = stored.then(keys => removeAll((keys?.answer ?? []).filter(key => !this.unsaved.has(key))));
    await Promise.all([removeAll(known), this.waitFor(others)]);
  }

  /** For what must not be told from memory alone. A silent database may never answer. */
  async whenAnswered(): Promise<void> {
    await this.attempt(() => valueDatabase.get(''));
    this.isSilent = false;
  }

  /** As far as this page knows. */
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
    if (this.isSilent && this.unsaved.get(key) === write) outdatedEntries.add(key);
  }

  private async save(key: string, write: Write, operation: () => Promise<void>): Promise<void> {
    const saved = await this.attempt(operation);
    if (this.unsaved.get(key) !== write) return;
    if (saved) {
      this.seen.set(key, write.value);
      this.unsaved.delete(key);
      outdatedEntries.delete(key);
    } else {
      // The value before it must not come back at the next start.
      await this.attempt(() => valueDatabase.remove(key));
    }
  }

  /** Whether another page has written since this one last looked. */
  private async hasChanged(key: string): Promise<boolean> {
    if (!this.seen.has(key)) return false;
    return JSON.stringify(await valueDatabase.get(key)) !== JSON.stringify(this.seen.get(key));
  }

  /** For a moment only: other tabs of the browser write, too. */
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

  /** The answer of the device, unless it keeps silent. */
  private async waitFor<T>(answer: Promise<T>): Promise<T | undefined> {
    let isWaiting = true;
    const answered = answer.then(value => {
      isWaiting = this.isSilent = false;
      return value;
    });
    const patienceEnds = async () => {
      // By the second: a phone that wakes up has let all of the time pass at once.
      for (let second = 0; second < patience && isWaiting && !this.isSilent; second++) {
        await new Promise(done => setTimeout(done, 1000));
      }
      this.isSilent ||= isWaiting;
      return undefined;
    };
    return Promise.race([answered, patienceEnds()]);
  }
}
