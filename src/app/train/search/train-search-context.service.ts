import { Injectable, inject } from '@angular/core';
import { type Observable, defer, map } from 'rxjs';
import { TrainDataKeys } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { userState } from '@app/core/session/user-state';
import type { TrainSearchContext } from '../search-records';

/** Carries a search from page to page, and over a restart of the app. */
@Injectable({ providedIn: 'root' })
export class TrainSearchContextService {
  private readonly storage = inject(StorageService);
  private readonly searchContext$ = userState<TrainSearchContext | undefined>(undefined);
  private readonly isRead: Promise<void>;

  constructor() {
    // Whoever searches, or signs out, while the storage is being read has the last word.
    let isStoredOneLatest = true;
    this.storage.sessionChange$.subscribe(() => (isStoredOneLatest = false));
    this.isRead = this.storage.getValue<TrainSearchContext>(TrainDataKeys.search).then(stored => {
      if (stored && isStoredOneLatest && !this.searchContext$.value) this.searchContext$.next(stored);
    });
  }

  /** Begins with the latest one, if there is any. */
  getSearchContext(): Observable<TrainSearchContext | undefined> {
    return this.searchContext$.asObservable();
  }

  /** The search to go on with: one value, as soon as the storage of a slow phone has been read. */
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
