import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, Observable, Subject, catchError, filter, merge, startWith, switchMap, timer } from 'rxjs';
import { DeviceStatusBar } from '@app/core/device/status-bar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { errorStatusOf } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightApprovalPolicyComponent } from '@app/policy/flight-approval-policy/flight-approval-policy.component';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { searchOnReturn } from '@app/shared/ui/result-rows/search-on-return';
import { leavesTooEarly } from '../../shared/chosen-trips';
import { FlightSearchType } from '../../shared/flight-codes';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { isForUrl } from '../../shared/operation-records';
import type {
  FlightInfo,
  FlightListPageData,
  FlightSearchAnswer,
  FlightSearchParams,
} from '../../shared/flight-records';
import { filterForChange, ticketSegmentOf } from '../change-restriction';
import { allCabins, firstDayOf, toPageData, withFlightDate, withTrip } from '../flight-list-data';
import type { FlightListRecord } from '../flight-list-data';
import { FlightSearchHttpService } from '../flight-search-http.service';
import { FlightSearchVariant } from '../flight-search-variant';
import { ListViewService } from './list-view.service';
import { PriceAlertService } from './price-alert.service';

type ListStatus = 'loading' | 'network' | 'system_error' | 'flight_empty';

/** Searches and holds the flights that a flight list shows. Each open list has its own service. */
@Injectable()
export class FlightListService {
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly searchVariant = inject(FlightSearchVariant);
  private readonly http = inject(FlightSearchHttpService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  private readonly view = inject(ListViewService);
  private readonly priceAlert = inject(PriceAlertService);
  private readonly logger = getLogger('SearchFlightPageComponent');
  private readonly routeSnapshot = inject(ActivatedRoute).snapshot;
  private readonly routeData = this.routeSnapshot.data;
  /**
   * The storage key of the list's data. A list for a ticket change has its own key, so that it doesn't use
   * the last search of a booking.
   */
  private readonly pageDataKey = this.routeData['isChange']
    ? this.urlsAndKeys.searchKeys.change
    : this.routeData['isBack']
      ? this.urlsAndKeys.searchKeys.listBack
      : this.urlsAndKeys.outboundListKey;

  private readonly loads = new Subject<number>();
  private readonly requests = new Subject<FlightSearchParams>();
  /**
   * Whether the list has to search as soon as the user returns to it. While another page covers the list, it
   * doesn't search, since errors would show on that page.
   */
  private isSearchDue = false;
  /**
   * The stored search of this list. When the user picks another date, `keepDate` updates and stores it. If the
   * search is stored as page data, this is undefined until then: `keepDate` starts from `pageData`, which also
   * has the cabin that the user has chosen meanwhile.
   */
  private record?: FlightListRecord;

  readonly pageData = signal<FlightListPageData | undefined>(undefined);
  /**
   * The trips whose travel notices the page shows. Each new array loads the notices again, so another date
   * doesn't change it.
   */
  readonly noticeTrips = signal<readonly FlightSearchParams[]>([]);
  readonly selectedDate = signal('');
  readonly startDate = signal('');
  private readonly searchStatus = signal<Exclude<ListStatus, 'flight_empty'> | undefined>('loading');
  readonly errorStatus = computed<ListStatus | undefined>(
    () => this.searchStatus() ?? (this.view.filteredFlights().length ? undefined : 'flight_empty'),
  );

  /** Whether the search has returned, with or without flights. */
  readonly hasAnswer = computed(() => !this.searchStatus());

  readonly showsSortBar = computed(
    () => this.searchVariant.alwaysShowsSortBar || this.view.flights().length > 0,
  );

  constructor() {
    void inject(DeviceStatusBar).useDefaultStyle();
    const { searches } = this.searchVariant;
    this.loads
      .pipe(
        startWith(0),
        switchMap(wait => timer(wait)),
        switchMap(() => searches.getData<FlightListRecord>(this.pageDataKey)),
        takeUntilDestroyed(),
      )
      .subscribe(record => this.setupData(record));
    this.requests
      .pipe(
        switchMap(request => this.query(request)),
        takeUntilDestroyed(),
      )
      .subscribe(answer => this.processHttpResult(answer));
    searches
      .watchRefreshHome()
      .pipe(
        // Ignore the changes that this list itself has sent. If the user only looks at flights on a later day, their return
        // date is that day, too, and the chosen one would be lost.
        filter(() => this.priceAlert.isCovered),
        takeUntilDestroyed(),
      )
      .subscribe(changes => this.takeReturnDay(changes?.pickedDays?.[1]));
    merge(searches.watchRefresh(), this.priceAlert.confirmed$)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.searchFlights());
    searches
      .watchResetPageData()
      .pipe(
        filter(() => !this.view.isChange),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.showLoading();
        this.loads.next(this.searchVariant.resetDelay);
      });
    this.priceAlert.returned$
      .pipe(
        filter(() => this.isSearchDue),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.searchFlights());
    this.priceAlert.left$
      .pipe(
        filter(() => this.searchVariant.removesChangeDataOnLeave),
        takeUntilDestroyed(),
      )
      .subscribe(() => searches.removeData(this.urlsAndKeys.searchKeys.change));
    if (!this.routeData['isBack']) {
      searchOnReturn({ search: () => this.searchFlights(), day: this.selectedDate });
    }
  }

  searchFlights(): void {
    const trip = this.tripSearchParams;
    if (!trip) return;
    this.priceAlert.clearRefreshTimer();
    this.isSearchDue = this.priceAlert.isCovered;
    if (this.isSearchDue) return this.showLoading();
    this.skipPastDays();
    const search = {
      ...trip,
      flightDate: this.selectedDate(),
      searchType: this.view.isChange ? FlightSearchType.Change : FlightSearchType.Booking,
    };
    // Later pages get the page data, so they know the new date, too.
    this.pageData.update(data => data && withTrip(data, data.tripIndex, search));
    this.showLoading();
    this.requests.next({ ...search, ...this.searchVariant.requestExtras });
  }

  /**
   * Shows that the list is loading. Also removes the flights of the last search, so that the user can't
   * choose one any more.
   */
  private showLoading(): void {
    this.view.flights.set([]);
    this.searchStatus.set('loading');
  }

  /** Called when the user pulls the list down. */
  onRefresh(): void {
    this.searchFlights();
  }

  dateChange(day: string): void {
    this.logger.debug('dateChange', day);
    this.selectedDate.set(day);
    this.searchFlights();
    const data = this.pageData();
    if (!data || this.view.isChange) return;
    this.keepDate(data.tripIndex, day);
    const days = data.flightSearchParams.map(trip => trip.flightDate);
    // The return can't be before the outbound flight.
    this.searchVariant.searches.refreshHome({
      pickedDays: days.map(date => (date < days[0] ? days[0] : date)),
    });
  }

  showPolicyInfo(): void {
    void this.windows.show({ component: FlightApprovalPolicyComponent }, false);
  }

  selectFlight(flight: FlightInfo): void {
    const search = this.pageData();
    if (!search) return;
    this.logger.debug('selectFlight', flight.flightNo);
    const data = { ...search, currentFlight: flight, bunkType: this.view.bunkType() };
    this.pageData.set(data);
    const { searchKeys } = this.urlsAndKeys;
    const isFirst = data.tripIndex === 0;
    this.searchVariant.searches
      .updateData(isFirst ? searchKeys.bunkList : searchKeys.bunkListBack, data)
      .subscribe(() => {
        this.priceAlert.clearRefreshTimer();
        void this.router.push(isFirst ? 'bunks' : 'bunks-back', undefined, !isFirst);
      });
  }

  private setupData(record: FlightListRecord | undefined): void {
    const data = record && toPageData(record);
    if (!data || (this.routeData['isChange'] && !isForUrl(this.routeSnapshot, data))) {
      // No stored search fits this list, for example if its URL was opened directly. If the list already
      // shows an earlier search, it repeats that one. Otherwise, the page one level up in the URL opens: for
      // outbound flights, this is the search form.
      if (this.pageData()) this.searchFlights();
      else void this.router.navigateBack('', '', true);
      return;
    }
    this.record = record === data ? undefined : record;
    // When the list loads a second time, it keeps the cabin that the user has chosen in it.
    const bunkType = this.pageData() ? this.view.bunkType() : data.bunkType || allCabins;
    const ticket = data.changeOrderParams && ticketSegmentOf(data.changeOrderParams);
    this.pageData.set(data);
    this.view.start(bunkType, ticket && (ticket.bunkPrice?.factBunkPrice ?? 0));
    this.selectedDate.set(this.tripSearchParams?.flightDate ?? '');
    this.logger.info('setup', data.flightSearchParams);
    this.searchFlights();
    this.noticeTrips.set(this.pageData()?.flightSearchParams ?? []);
  }

  /**
   * Called before each search. If the app was open overnight, the selected date may have passed. The first
   * possible date is then selected: today or, in the list of return flights, the date of the outbound flight.
   */
  private skipPastDays(): void {
    const data = this.pageData();
    if (!data) return;
    const firstDay = firstDayOf(data, chineseToday());
    this.startDate.set(firstDay);
    if (this.selectedDate() < firstDay) this.selectedDate.set(firstDay);
  }

  private query(request: FlightSearchParams): Observable<FlightSearchAnswer> {
    return this.http.searchFlights(request).pipe(
      catchError((error: unknown) => {
        this.logger.warn('searchFlights', error);
        this.searchStatus.set(errorStatusOf(error));
        return EMPTY;
      }),
    );
  }

  /** Shows the flights of a search response. The response may be null if there are none. */
  private processHttpResult(answer: FlightSearchAnswer | null): void {
    const data = this.pageData();
    if (!data) return;
    this.pageData.set({ ...data, flightsId: answer?.id });
    const listed = (answer?.flights ?? []).filter(flight => !flight.codeShare);
    const { changeOrderParams: change } = data;
    this.view.show(
      change
        ? filterForChange(
            listed,
            ticketSegmentOf(change),
            this.selectedDate(),
            this.searchVariant.checksFareSourcePerFlight,
          )
        : listed.map(flight => ({ ...flight, isTooEarly: leavesTooEarly(data, flight) })),
    );
    this.searchStatus.set(undefined);
    this.priceAlert.resetRefreshTimer();
  }

  /** Stores the new date with the search, so that the list still has this date after a reload of the page. */
  private keepDate(tripIndex: number, day: string): void {
    const search = this.record ?? this.pageData();
    if (!search) return;
    this.record = withFlightDate(search, tripIndex, day);
    this.searchVariant.searches.updateData(this.pageDataKey, this.record);
  }

  /**
   * Called when the user has picked another date in the list of return flights. The list of outbound flights
   * stores it: if the user goes back and chooses another outbound flight, the app then searches return
   * flights on this date.
   */
  private takeReturnDay(day: string | undefined): void {
    const data = this.pageData();
    const back = data?.flightSearchParams[1];
    if (data?.tripIndex !== 0 || !back || !day || back.flightDate === day) return;
    this.pageData.set(withTrip(data, 1, { flightDate: day }));
    this.keepDate(1, day);
  }

  private get tripSearchParams(): FlightSearchParams | undefined {
    const data = this.pageData();
    return data?.flightSearchParams[data.tripIndex];
  }
}
