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

/** Through this service, the search form, flight list and booking form share data and events. */
@Injectable()
export abstract class FlightSearchDataService<Research = void> {
  private readonly pageData = inject(PageDataService);
  private readonly researches = new Subject<Research>();
  private readonly homeRefreshes = new Subject<Partial<SearchFormChanges> | undefined>();
  private readonly resets = new Subject<void>();

  /** Emits the stored value once and completes. */
  getData<T>(key: string): Observable<T | undefined> {
    return this.pageData.get<T>(key).pipe(take(1));
  }

  /**
   * Stores the value and emits when it is stored. Open the next page only after that, since it reads the
   * value.
   */
  updateData(key: string, value: unknown): Observable<void> {
    return this.pageData.set(key, value);
  }

  removeData(key: string): Observable<void> {
    return this.pageData.remove(key);
  }

  addSelectRoutes(pageData: FlightListPageData, route: FlightRouteInfo): FlightListPageData {
    return addSelectRoutes(pageData, route);
  }

  /** Makes the open flight lists search their trip again. */
  research(value: Research): void {
    this.researches.next(value);
  }
  watchRefresh(): Observable<Research> {
    return this.researches.asObservable();
  }

  /**
   * Sends a cabin or dates that the user has changed in a flight list to other open pages, such as the search
   * form.
   */
  refreshHome(changes?: Partial<SearchFormChanges>): void {
    this.homeRefreshes.next(changes);
  }
  watchRefreshHome(): Observable<Partial<SearchFormChanges> | undefined> {
    return this.homeRefreshes.asObservable();
  }

  /**
   * Makes the open flight lists load their search from the page data again. The booking form calls this after
   * it has stored another travel type there.
   */
  resetPageData(): void {
    this.resets.next();
  }
  watchResetPageData(): Observable<void> {
    return this.resets.asObservable();
  }
}

export interface SearchFormChanges {
  bunkType: KeyValueOption;
  /** "YYYY-MM-DD" */
  pickedDays: string[];
}

/** Used by the corporate flight list, cabin list and booking form. */
@Injectable({ providedIn: 'root' })
export class TmcFlightSearchService extends FlightSearchDataService {}

/** Used by the government search form, flight list, cabin list and booking form. */
@Injectable({ providedIn: 'root' })
export class GpSkFlightSearchService extends FlightSearchDataService {}

/** The app doesn't use this service, but code outside this repository may import it. */
@Injectable({ providedIn: 'root' })
export class GpFlightSearchService extends FlightSearchDataService {}

/** How long a search waits for the lists of cities and airports to load, in milliseconds. */
const lookUpLimit = 3000;

/** Used by the corporate search form and by the pages for international flights. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSearchService extends FlightSearchDataService<{ adults?: number } | void> {
  private readonly innerFlights = inject(InnerFlightHttpService);
  private readonly intFlights = inject(IntFlightSearchHttpService);
  private readonly domesticAirports = inject(FlightAirportResourceService);
  private readonly internationalAirports = inject(IntAirportResourceService);

  /**
   * Stores the dates that the user has changed in a list of international flights, and shows them in the
   * search form.
   */
  refreshHomeDays(pickedDays: readonly string[]): void {
    this.getData<object>(flightHomeFormKey)
      .pipe(
        // Without a stored form there is nothing to update: a record with only the dates would be incomplete.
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
      // If the airports don't load in time, the search uses the place as the form has stored it.
      timeout({ first: lookUpLimit, with: () => of(place) }),
    );
  }

  /**
   * Looks up the departure and the arrival in the current lists of cities and airports, since the form may
   * have stored them long ago. Fails with a message for the user if one of them is no longer listed.
   */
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
