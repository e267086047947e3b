import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, defer, finalize, forkJoin, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { DictHttpService } from './dict-http.service';
import type { DictItem, Dictionary } from './records';

const { dictionary: DICT_KEY, dictionaryVersion: VERSION_KEY } = ResourceCacheKeys;

@Injectable({ providedIn: 'root' })
export class DictionaryService {
  private readonly http = inject(DictHttpService);
  private readonly storage = inject(StorageService);
  private readonly logger = getLogger('DictionaryService');
  private readonly dictionaries = new ReplaySubject<Dictionary>(1);
  private dictionary: Dictionary | undefined;
  private loading = false;
  private fetching = false;
  private downloaded = false;
  /**
   * The version number of the old dictionary while a new one is downloaded. If the download fails, this
   * number is stored again, so that the app tries again at its next start.
   */
  private replaced: { version: unknown } | undefined;

  constructor() {
    this.loadAllDict();
  }

  loadAllDict(): void {
    if (this.dictionary) {
      this.dictionaries.next(this.dictionary);
      return;
    }
    if (this.loading) return;
    this.loading = true;
    this.loadDictFromLocal();
    this.checkDictVersionOutDate()
      .pipe(finalize(() => (this.loading = false)))
      .subscribe({
        // Download the new version, unless `loadDictFromLocal` has already done so because no dictionary was
        // stored.
        next: outdated => outdated && !this.downloaded && this.getAllDictFromHttp(),
        error: error => this.logger.info('checkDictVersion', error),
      });
  }

  loadDictFromLocal(): void {
    void this.storage.getValue<Dictionary>(DICT_KEY).then(stored => {
      if (!stored) this.getAllDictFromHttp();
      // If a dictionary was downloaded in the meantime, it is newer than the stored one.
      else if (!this.dictionary) this.publish(stored);
    });
  }

  /**
   * Emits whether the stored dictionaries are out of date. If so, already stores the new version number;
   * `restoreVersion` undoes that if the download fails.
   */
  checkDictVersionOutDate(): Observable<boolean> {
    return defer(() =>
      forkJoin({ local: this.storage.getValue(VERSION_KEY), remote: this.getCurrentDictVersion() }),
    ).pipe(
      map(({ local, remote }) => {
        this.logger.debug('checkDictVersion', 'localVersion:', local, ',remoteVersion:', remote);
        if (local === remote) return false;
        this.replaced = { version: local };
        void this.storage.saveValue(VERSION_KEY, remote);
        return true;
      }),
    );
  }

  getAllDictFromHttp(): void {
    if (this.fetching) return;
    this.fetching = true;
    this.http
      .getAllDict()
      .pipe(finalize(() => (this.fetching = false)))
      .subscribe({
        next: dictionary => {
          if (!dictionary || typeof dictionary !== 'object') return this.restoreVersion();
          this.replaced = undefined;
          this.downloaded = true;
          this.saveDictData(dictionary);
          this.logger.info('获取字典成功', dictionary.dictVersion);
        },
        error: error => {
          this.restoreVersion();
          this.logger.info('获取字典失败', error?.message);
        },
      });
  }

  saveDictData(dictionary: Dictionary): void {
    this.publish(dictionary);
    void this.storage.saveValue(DICT_KEY, dictionary);
  }

  getCurrentDictVersion(): Observable<number | string> {
    return this.http.getCurrentDictVersion();
  }

  getDict(body: unknown): Observable<unknown> {
    return this.http.getDict(body);
  }

  getDictByType(type: string): DictItem[] {
    return itemsOf(this.dictionary, type);
  }

  /**
   * Returns a dictionary entry. If it is missing, downloads the dictionary again, since the entry may be new.
   */
  getDictByTypeAndCode(type: string, code: string): DictItem | undefined {
    const found = itemOf(this.dictionary, type, code);
    if (!found) this.getAllDictFromHttp();
    return found;
  }

  getDictValueAsync(type: string, code: string): Observable<DictItem | undefined> {
    return this.whenLoaded().pipe(map(dictionary => itemOf(dictionary, type, code)));
  }

  getDictItemsAsync(type: string): Observable<DictItem[]> {
    return this.whenLoaded().pipe(map(dictionary => itemsOf(dictionary, type)));
  }

  /**
   * Emits once: the entry, or undefined if it is missing or the dictionary hasn't loaded yet. Never
   * completes.
   */
  getDictByTypeAndCodeAsync(type: string, code: string): Observable<DictItem | undefined> {
    return new Observable(listener => listener.next(itemOf(this.dictionary, type, code)));
  }

  /**
   * Emits once: the entries with these codes, or an empty list if the dictionary hasn't loaded yet. Never
   * completes.
   */
  getDictsByTypeAndCodeAsync(type: string, codes: readonly string[]): Observable<DictItem[]> {
    return new Observable(listener =>
      listener.next(this.getDictByType(type).filter(item => codes.includes(item.code))),
    );
  }

  /** Emits all dictionaries. If they couldn't be loaded when the app started, tries again. */
  private whenLoaded(): Observable<Dictionary> {
    return defer(() => {
      if (!this.dictionary && !this.fetching) this.loadAllDict();
      return this.dictionaries;
    });
  }

  private publish(dictionary: Dictionary): void {
    this.dictionary = dictionary;
    this.dictionaries.next(dictionary);
  }

  /**
   * Stores the old version number again after the new dictionary couldn't be downloaded. The app then tries
   * again at its next start.
   */
  private restoreVersion(): void {
    if (!this.replaced) return;
    const { version } = this.replaced;
    this.replaced = undefined;
    void (version === undefined
      ? this.storage.remove(VERSION_KEY)
      : this.storage.saveValue(VERSION_KEY, version));
  }
}

const itemsOf = (dictionary: Dictionary | undefined, type: string): DictItem[] =>
  dictionary?.dictBunch?.[type] ?? [];

const itemOf = (dictionary: Dictionary | undefined, type: string, code: string): DictItem | undefined =>
  itemsOf(dictionary, type).find(item => item.code === code);
