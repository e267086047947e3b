import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, defer, filter, map } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { HttpService } from '@app/core/http/http.service';
import { getLogger } from '@app/core/logging/logger';
import type { ResourceVersionInfo } from './records';

/**
 * Loads the version numbers of all reference lists when the app starts. A stored list is downloaded again
 * only if its version number has changed.
 */
@Injectable({ providedIn: 'root' })
export class VersionService {
  private readonly http = inject(HttpService);
  private readonly logger = getLogger('VersionService');
  private readonly versions = new ReplaySubject<ResourceVersionInfo[]>(1);
  private state: 'loading' | 'loaded' | 'failed' = 'failed';

  constructor() {
    this.load();
  }

  getVersionInfo(): Observable<ResourceVersionInfo[]> {
    return this.versions.pipe(filter(list => list.length > 0));
  }

  /**
   * Emits the version number of a list on the server: -1 if the server doesn't know the list, undefined if it
   * sent no version numbers at all.
   */
  getVersionInfoByName(name: string): Observable<number | undefined> {
    return defer(() => {
      // If the last request failed, send it again: `versions` emits nothing until a request succeeds.
      if (this.state === 'failed') this.load();
      return this.versions;
    }).pipe(
      map(list =>
        list.length ? (list.find(info => info.resourceName === name) ?? { version: -1 }).version : undefined,
      ),
    );
  }

  shouldRefetch(name: string, localVersion: number | undefined): Observable<boolean> {
    return this.getVersionInfoByName(name).pipe(
      map(version => !version || !localVersion || (version >= 0 && version !== localVersion)),
    );
  }

  getVersion(name: string): Observable<ResourceVersionInfo> {
    return this.http.postBaseData<ResourceVersionInfo>(
      '/resource-version/getVersion?name=' + encodeURIComponent(name),
      {},
    );
  }

  private load(): void {
    this.state = 'loading';
    this.http.postBaseData<ResourceVersionInfo[]>('/resource-version/all', {}).subscribe({
      next: list => {
        this.state = 'loaded';
        this.logger.debug('getAllVersion', list);
        this.versions.next(Array.isArray(list) ? list : []);
      },
      error: error => {
        this.state = 'failed';
        BusinessErrorHandler.handleError(error, 'getAllVersion', this.logger);
      },
    });
  }
}
