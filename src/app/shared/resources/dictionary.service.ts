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
  /** The dictionary version that was stored before a newer one, until the new dictionary has arrived. */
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
        // At a first start the dictionary may arrive before its version.
        next: outdated => outdated && !this.downloaded && this.getAllDictFromHttp(),
        error: error => this.logger.info('checkDictVersion', error),
      });
  }

  loadDictFromLocal(): void {
    void this.storage.getValue<Dictionary>(DICT_KEY).then(stored => {
      if (!stored) this.getAllDictFromHttp();
      // A dictionary that was downloaded meanwhile is newer than the stored one.
      else if (!this.dictionary) this.publish(stored);
    });
  }

  /** Emits once whether the server has another version, and stores that version at once. */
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

  /** Downloads the whole dictionary, unless a download is running. */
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

  /** The known entry. If there is none, downloads the dictionary again, since the entry may be new. */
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

  /** Emits once, from the dictionary in memory, and doesn't complete. */
  getDictByTypeAndCodeAsync(type: string, code: string): Observable<DictItem | undefined> {
    return new Observable(listener => listener.next(itemOf(this.dictionary, type, code)));
  }

  /** Emits once, from the dictionary in memory, and doesn't complete. */
  getDictsByTypeAndCodeAsync(type: string, codes: readonly string[]): Observable<DictItem[]> {
    return new Observable(listener =>
      listener.next(this.getDictByType(type).filter(item => codes.includes(item.code))),
    );
  }

  /** If the first load failed, loads again: otherwise all pages would lack their names until a restart. */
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

  /** After a failed download, restores the old version, or the next start would keep the old dictionary. */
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
