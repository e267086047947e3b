import { inject } from '@angular/core';
import { Observable, ReplaySubject, Subject, defer, finalize, map, of, switchMap, take, tap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { ResourceVersionHttpService } from './resource-version-http.service';

/**
 * A reference list that is stored on the device with its version. It is downloaded again only if the server
 * has another version. `Answer` is the response of the list request, stored unchanged.
 */
export abstract class BasicResourceService<Answer extends { version?: number }> {
  protected readonly storageService = inject(StorageService);
  protected readonly versionHttpService = inject(ResourceVersionHttpService);
  protected readonly logger = getLogger('BasicResourceService');

  abstract readonly resourceName: string;
  abstract readonly cacheKey: string;
  abstract getResourceByHttp(): Observable<Answer>;

  /** Emits all earlier records to late subscribers. */
  readonly resourceData$ = new ReplaySubject<Answer>();
  cacheResource: Partial<Answer> = {};
  private loading = false;
  private readonly failures = new Subject<unknown>();
  /** Emits the error of each failed load. `resourceData$` never fails, since it also serves later loads. */
  readonly loadFailed$ = this.failures.asObservable();

  /** Starts a load, unless one is running. The result arrives on `resourceData$`. */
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

  /** The list under `field`, from each record that `resourceData$` emits. Loads it if there is none yet. */
  protected listOf<Field extends keyof Answer>(
    field: Field,
  ): Observable<NonNullable<Answer[Field]> | never[]> {
    if (!this.cacheResource[field]) this.loadResource();
    return this.resourceData$.pipe(map(record => record[field] ?? []));
  }

  private download(stored?: Answer): Observable<unknown> {
    return this.getResourceByHttp().pipe(
      tap(answer => {
        // An empty response must not replace the stored record.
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
