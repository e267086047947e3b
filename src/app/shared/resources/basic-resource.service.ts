import { inject } from '@angular/core';
import { Observable, ReplaySubject, Subject, defer, finalize, map, of, switchMap, take, tap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { ResourceVersionHttpService } from './resource-version-http.service';

/**
 * A reference list that is kept on the device with its version, and downloaded again only when the
 * server has another one. `Answer` is the list request's answer, stored as it came.
 */
export abstract class BasicResourceService<Answer extends { version?: number }> {
  protected readonly storageService = inject(StorageService);
  protected readonly versionHttpService = inject(ResourceVersionHttpService);
  protected readonly logger = getLogger('BasicResourceService');

  abstract readonly resourceName: string;
  abstract readonly cacheKey: string;
  abstract getResourceByHttp(): Observable<Answer>;

  /** Replays every record it has carried. */
  readonly resourceData$ = new ReplaySubject<Answer>();
  cacheResource: Partial<Answer> = {};
  private loading = false;
  private readonly failures = new Subject<unknown>();
  /** Why each load came to nothing: `resourceData$` serves later loads, too, and never fails. */
  readonly loadFailed$ = this.failures.asObservable();

  /** Starts a load; overlapping calls share it. Its end is seen on `resourceData$`. */
  loadResource(): void {
    if (this.loading) return;
    this.loading = true;
    defer(() => this.storageService.getValue<Answer>(this.cacheKey))
      .pipe(
        switchMap(stored =>
          stored
            ? this.shouldRefetch(stored.version).pipe(
                switchMap(refetch => (refetch ? this.download(stored) : of(this.hold(stored)))),
              )
            : this.download(),
        ),
        finalize(() => (this.loading = false)),
      )
      .subscribe({
        error: error => {
          this.logger.warn(this.resourceName, error);
          this.failures.next(error);
        },
      });
  }

  setBasicResource(record: Answer): void {
    this.hold(record);
    void this.storageService.saveValue(this.cacheKey, record);
  }

  shouldRefetch(version: number | undefined): Observable<boolean> {
    return this.versionHttpService.getByName(this.resourceName).pipe(
      take(1),
      map(info => !info?.version || info.version !== version),
    );
  }

  /** The list under `field` of every record published; loads when none is in hand. */
  protected listOf<Field extends keyof Answer>(
    field: Field,
  ): Observable<NonNullable<Answer[Field]> | never[]> {
    if (!this.cacheResource[field]) this.loadResource();
    return this.resourceData$.pipe(map(record => record[field] ?? []));
  }

  private download(stored?: Answer): Observable<unknown> {
    return this.getResourceByHttp().pipe(
      tap(answer => {
        // An answer without a record must not cost the stored one.
        if (answer && typeof answer === 'object') this.setBasicResource(answer);
        else this.hold(stored ?? ({} as Answer));
      }),
    );
  }

  private hold(record: Answer): void {
    this.cacheResource = record;
    this.resourceData$.next(record);
  }
}
