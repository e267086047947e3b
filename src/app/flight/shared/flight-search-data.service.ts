import { Injectable, inject } from '@angular/core';
import { Observable, Subject, take } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { addSelectRoutes } from './chosen-trips';
import type { FlightListPageData, FlightRouteInfo } from './flight-records';

/**
 * Page data and notices between the pages of one flight search. The data is the same for all lines; a notice
 * reaches only who listens on the same service, and nobody who comes later.
 */
@Injectable()
export abstract class FlightSearchDataService<Research = void> {
  private readonly pageData = inject(PageDataService);
  private readonly researches = new Subject<Research>();
  private readonly homeRefreshes = new Subject<Partial<FlightHomeNotice> | undefined>();
  private readonly resets = new Subject<void>();

  /** Once, then it completes. */
  getData<T>(key: string): Observable<T | undefined> {
    return this.pageData.get<T>(key).pipe(take(1));
  }

  /** Answers when the value is stored: navigate only then. */
  updateData(key: string, value: unknown): Observable<void> {
    return this.pageData.set(key, value);
  }

  removeData(key: string): Observable<void> {
    return this.pageData.remove(key);
  }

  addSelectRoutes(pageData: FlightListPageData, route: FlightRouteInfo): FlightListPageData {
    return addSelectRoutes(pageData, route);
  }

  /** Asks the lists to search their trip again. */
  research(value: Research): void {
    this.researches.next(value);
  }
  watchRefresh(): Observable<Research> {
    return this.researches.asObservable();
  }

  /** Tells the search form what was changed in a list. */
  refreshHome(changes?: Partial<FlightHomeNotice>): void {
    this.homeRefreshes.next(changes);
  }
  watchRefreshHome(): Observable<Partial<FlightHomeNotice> | undefined> {
    return this.homeRefreshes.asObservable();
  }

  /** Asks the lists to read their page data again. */
  resetPageData(): void {
    this.resets.next();
  }
  watchResetPageData(): Observable<void> {
    return this.resets.asObservable();
  }
}

export interface FlightHomeNotice {
  bunkType: KeyValueOption;
  /** "YYYY-MM-DD" */
  pickedDays: string[];
}

/** The corporate lists and what follows them. */
@Injectable({ providedIn: 'root' })
export class TmcFlightSearchService extends FlightSearchDataService {}

/** The government lists and what follows them, on business and private. */
@Injectable({ providedIn: 'root' })
export class GpSkFlightSearchService extends FlightSearchDataService {}

/** The government fill order and change order on business; the lists do not hear it. */
@Injectable({ providedIn: 'root' })
export class GpFlightSearchService extends FlightSearchDataService {}

/** The corporate search form and the international lists that start from it. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSearchService extends FlightSearchDataService<{ adults?: number } | void> {}
