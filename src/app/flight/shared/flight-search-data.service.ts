import { Injectable, inject } from '@angular/core';
import { Observable, Subject, filter, forkJoin, map, of, switchMap, take, timeout } from 'rxjs';
import { IntFlightSearchHttpService } from '@app/int-flight/int-flight-search-http.service';
import type {
  IntFlightChoice,
  IntFlightSearchRequest,
  IntFlightSearchResult,
} from '@app/int-flight/search-records';
import { flightHomeFormKey } from '@app/core/constants/cache-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { addSelectRoutes } from './chosen-trips';
import type {
  FlightListPageData,
  FlightRouteInfo,
  FlightSearchAnswer,
  FlightSearchParams,
} from './flight-records';
import { InnerFlightHttpService } from './inner-flight-http.service';
import { type FlightPlace, getCityName } from './places';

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

/** Milliseconds after which a search goes on with places that could not be looked up. */
const lookUpLimit = 3000;

/** The corporate search form and the international lists that start from it. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSearchService extends FlightSearchDataService<{ adults?: number } | void> {
  private readonly innerFlights = inject(InnerFlightHttpService);
  private readonly intFlights = inject(IntFlightSearchHttpService);
  private readonly domesticAirports = inject(FlightAirportResourceService);
  private readonly internationalAirports = inject(IntAirportResourceService);

  /** Tells the search form of days that were changed in a list: it reads its own record again. */
  refreshHomeDays(pickedDays: readonly string[]): void {
    this.getData<object>(flightHomeFormKey)
      .pipe(
        // Days alone are no form.
        filter(form => !!form),
        switchMap(form => this.updateData(flightHomeFormKey, { ...form, pickedDays })),
      )
      .subscribe(() => this.refreshHome());
  }

  queryInnerFlights(params: FlightSearchParams): Observable<FlightSearchAnswer> {
    return this.innerFlights.searchFlights(params);
  }

  queryIntFlights(request: IntFlightSearchRequest): Observable<IntFlightSearchResult> {
    return this.intFlights.searchFlights(request);
  }

  queryIntFlightsMulti(choice: IntFlightChoice): Observable<IntFlightSearchResult> {
    return this.intFlights.searchFlightsForNextRoute(choice);
  }

  getAirportDataFromCache(place: FlightPlace): Observable<FlightPlace | undefined> {
    const cache = place.wasDomestic ? this.domesticAirports : this.internationalAirports;
    const record$ = place.isCity
      ? cache.getCityFromCache(place.cityCode ?? '', place.cityName)
      : cache.getAirportFromCache(place.code, place.name);
    return record$.pipe(
      take(1),
      map(record => record && { ...record, isCity: place.isCity }),
      // A list that never arrives says nothing against the place.
      timeout({ first: lookUpLimit, with: () => of(place) }),
    );
  }

  /** The records as they stand now; fails with a text for the user when a place is gone. */
  checkAirports(
    departure: FlightPlace,
    arrival: FlightPlace,
  ): Observable<{ departureAirport: FlightPlace; arrivalAirport: FlightPlace }> {
    return forkJoin([this.getAirportDataFromCache(departure), this.getAirportDataFromCache(arrival)]).pipe(
      map(([departureAirport, arrivalAirport]) => {
        if (departureAirport && arrivalAirport) return { departureAirport, arrivalAirport };
        const gone = [
          !departureAirport && `${getCityName(departure)}(出发)`,
          !arrivalAirport && `${getCityName(arrival)}(到达)`,
        ].filter(Boolean);
        throw new Error(`以下机场或城市缓存已过期：【${gone.join(',')}】，请重新选择！`);
      }),
    );
  }
}
