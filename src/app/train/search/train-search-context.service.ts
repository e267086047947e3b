import { Injectable, inject } from '@angular/core';
import { type Observable, defer, map } from 'rxjs';
import { TrainDataKeys } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { userState } from '@app/core/session/user-state';
import type { TrainSearchContext } from '../search-records';

/** Passes the train search from page to page, and restores it after a restart of the app. */
@Injectable({ providedIn: 'root' })
export class TrainSearchContextService {
  private readonly storage = inject(StorageService);
  private readonly searchContext$ = userState<TrainSearchContext | undefined>(undefined);
  private readonly isRead: Promise<void>;

  constructor() {
    // Use the stored search only if it is still the latest when it has loaded. It isn't if the user has
    // started another search or signed out meanwhile.
    let isStoredOneLatest = true;
    this.storage.sessionChange$.subscribe(() => (isStoredOneLatest = false));
    this.isRead = this.storage.getValue<TrainSearchContext>(TrainDataKeys.search).then(stored => {
      if (stored && isStoredOneLatest && !this.searchContext$.value) this.searchContext$.next(stored);
    });
  }

  /**
   * Emits the current search at once, and again after each change. Undefined if there is none, or if the
   * stored search is still loading after a start of the app.
   */
  getSearchContext(): Observable<TrainSearchContext | undefined> {
    return this.searchContext$.asObservable();
  }

  /** Emits the current search once, after the stored search has loaded. */
  getLatest(): Observable<TrainSearchContext | undefined> {
    return defer(() => this.isRead).pipe(map(() => this.searchContext$.value));
  }

  updateSearchContext(context?: TrainSearchContext): void {
    this.searchContext$.next(context);
    void (context
      ? this.storage.saveValue(TrainDataKeys.search, context)
      : this.storage.remove(TrainDataKeys.search));
  }
}
