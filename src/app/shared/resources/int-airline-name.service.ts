/*
 * Loads the airline list on demand and keeps it in memory. The first call starts the request, and
 * names are then looked up in the same replayed list. After a failure nothing is emitted, so
 * subscribers wait until a later call loads the list.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, finalize, map, of } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { CommonAirlineHttpService } from './common-airline-http.service';
import type { AirlineRecord } from './records';

/** Provides the names of international airlines. They are not stored on the device. */
@Injectable({ providedIn: 'root' })
export class IntAirlineNameService {
  private readonly http = inject(CommonAirlineHttpService);
  private readonly logger = getLogger('IntAirlineNameService');
  private readonly lists = new ReplaySubject<AirlineRecord[]>(1);
  private airlines: AirlineRecord[] = [];
  /**
   * The number of running requests. While it isn't 0, name lookups only wait for the list.
   */
  private requests = 0;

  getInternationalAirlines(): Observable<AirlineRecord[]> {
    // An empty list counts as not loaded, so the next call requests it again.
    if (!this.airlines.length) this.load();
    return this.lists.asObservable();
  }

  getInternationalAirlineName(code: string | null | undefined): Observable<string> {
    if (!code) return of('');
    // A page shows many airline names at the same time. They share one request.
    const list = this.requests ? this.lists : this.getInternationalAirlines();
    return list.pipe(map(airlines => airlines.find(airline => airline.code === code)?.nameCn ?? ''));
  }

  private load(): void {
    this.requests++;
    this.http
      .getInternationalAirlines()
      .pipe(finalize(() => this.requests--))
      .subscribe({
        next: airlines => {
          this.airlines = airlines ?? [];
          this.lists.next(this.airlines);
        },
        error: error => this.logger.warn('getInternationalAirlines', error),
      });
  }
}
