import { inject } from '@angular/core';
import { Observable, ReplaySubject, Subject, defer, finalize, map, of, switchMap, take, tap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { ResourceVersionHttpService } from './resource-version-http.service';

/**
 * Base class of services for reference lists, such as airports. The list is stored on the device, and
 * downloaded again only if the server has another version. `Answer` is the type of the server's response.
 */
export abstract class BasicResourceService<Answer extends { version?: number }> {
  protected readonly storageService = inject(StorageService);
  protected readonly versionHttpService = inject(ResourceVersionHttpService);
  protected readonly logger = getLogger('BasicResourceService');

  abstract readonly resourceName: string;
  abstract readonly cacheKey: string;
  abstract getResourceByHttp(): Observable<Answer>;

  /** Emits the response after each load. New subscribers also get the responses of earlier loads. */
  readonly resourceData$ = new ReplaySubject<Answer>();
  cacheResource: Partial<Answer> = {};
  private loading = false;
  private readonly failures = new Subject<unknown>();
  /**
   * Emits the error of each failed load. `resourceData$` itself never fails, so that it can emit again after
   * a retry.
   */
  readonly loadFailed$ = this.failures.asObservable();

  /**
   * Loads the list from the device or the server, unless it is already loading. `resourceData$` emits the
   * result.
   */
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

  /** Emits the list that the response contains under `field`. Loads it first if necessary. */
  protected listOf<Field extends keyof Answer>(
    field: Field,
  ): Observable<NonNullable<Answer[Field]> | never[]> {
    if (!this.cacheResource[field]) this.loadResource();
    return this.resourceData$.pipe(map(record => record[field] ?? []));
  }

  private download(stored?: Answer): Observable<unknown> {
    return this.getResourceByHttp().pipe(
      tap(answer => {
        // If the response is empty, the stored list is kept.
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
