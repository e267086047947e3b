import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, type Observable, Subject, catchError, firstValueFrom, startWith, switchMap } from 'rxjs';
import { IntFlightPageKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { errorStatusOf, isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightDatePickerService } from '@app/flight/shared/flight-date-picker.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import {
  type IntFlightOffer,
  type IntFlightSearchContext,
  type IntFlightSearchResult,
} from '../../search-records';
import { buildFilterSource, filterOffers, keptFilters, splitByCabin, withKeptFilters } from './list-filters';
import { type IntFlightSortField, defaultSortRule, nextRule, sortOffers } from './sorting';
import { buildIntFlightSearchRequest, buildTripAttentionParams, withChosenOffer } from './trip-context';

const laterOf = (one: string, next: string): string => (one > next ? one : next);
const expired = 2;

/**
 * State of the page on which the user chooses a flight for one route: outbound (`tripIndex` 0) or return (1).
 */
@Injectable()
export class IntFlightListService {
  private readonly search = inject(CommonFlightSearchService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly datePicker = inject(FlightDatePickerService);
  private readonly logger = getLogger('IntFlightListComponent');

  readonly tripIndex = Number(inject(ActivatedRoute).snapshot.paramMap.get('tripIndex'));
  private readonly loads = new Subject<void>();
  private readonly queries = new Subject<IntFlightSearchContext>();
  private readonly steps = new OneAtATime();

  readonly pageData = signal<IntFlightSearchContext | undefined>(undefined);
  readonly startDate = signal('');
  readonly selectedDate = computed(() => this.pageData()?.params.departureDates[this.tripIndex] ?? '');
  /** True if the list shows prices with tax. Each list starts without tax. */
  readonly hasTax = signal(false);
  readonly currentSortRule = signal(defaultSortRule);

  private readonly answer = signal<IntFlightSearchResult | undefined>(undefined);
  private readonly status = signal<string | undefined>('loading');
  /** True once the search has succeeded, even if it found nothing. */
  readonly hasAnswer = computed(() => !this.status());
  /** The gateway's message that explains why it refused the search. */
  readonly message = signal<string | undefined>(undefined);
  private isExpired = false;
  /** The current day at the place of departure. */
  readonly today = (): string => todayAt(this.pageData()?.params.departure);

  private readonly split = computed(() =>
    splitByCabin(this.answer()?.flights ?? [], this.pageData()?.bunkTypes ?? []),
  );
  readonly saleOutBunkTypes = computed(() => this.split().soldOut);
  private readonly filterSource = computed(() => buildFilterSource(this.split().offers));
  /** The chosen filters. They also apply to the next search of this page, for example on another day. */
  private readonly filters = signal<readonly SearchFilterGroup[]>([]);
  readonly hasFilter = computed(() => this.filters().length > 0);
  /** The filter groups shown in the open filter panel; undefined while the panel is closed. */
  readonly filterBoard = signal<SearchFilterGroup[] | undefined>(undefined);

  private readonly filterItems = computed(() => filterOffers(this.split().offers, this.filters()));
  readonly sortedItems = computed(() => sortOffers(this.filterItems(), this.currentSortRule()));
  readonly errorStatus = computed(
    () => this.status() ?? (this.sortedItems().length ? undefined : 'searchNoData'),
  );

  /**
   * True if the user has already seen the travel notices in an earlier search. They then don't open again.
   */
  readonly areNoticesSeen = signal(false);
  readonly attentionParams = computed(() => {
    const data = this.pageData();
    return data ? buildTripAttentionParams(data) : [];
  });

  constructor() {
    this.queries
      .pipe(
        switchMap(data => this.sendRequest(data)),
        takeUntilDestroyed(),
      )
      .subscribe(answer => {
        this.answer.set(answer ?? undefined);
        this.status.set(undefined);
        this.message.set(undefined);
        this.isExpired = false;
      });
    this.loads
      .pipe(
        startWith(undefined),
        switchMap(() => this.search.getData<IntFlightSearchContext>(IntFlightPageKeys.list(this.tripIndex))),
        takeUntilDestroyed(),
      )
      .subscribe(data => this.setup(data));
    if (this.tripIndex === 0) this.followFillOrder();
  }

  /** Searches again with the same filters, for example after the user has chosen another day. */
  query(): void {
    const data = this.pageData();
    if (!data) return;
    this.areNoticesSeen.set(this.tripIndex > 0 || !!this.startDate());
    this.skipPastDays(data);
    this.answer.set(undefined);
    this.status.set('loading');
    this.queries.next(this.pageData()!);
  }

  retry(): void {
    // The gateway has forgotten the search result with the chosen outbound flight, so it can't find return
    // flights for it. The user must choose the outbound flight again.
    if (this.isExpired && this.tripIndex) return void this.changeOutbound();
    this.filters.set([]);
    this.query();
  }

  sortByRule(type: IntFlightSortField): void {
    this.currentSortRule.update(rule => nextRule(rule, type));
  }

  showFilterPanel(): void {
    this.filterBoard.set(withKeptFilters(this.filterSource(), this.filters()));
  }
  closeFilterPanel(): void {
    this.filterBoard.set(undefined);
  }
  filterFlights(groups: readonly SearchFilterGroup[]): void {
    this.closeFilterPanel();
    this.filters.set(keptFilters(groups));
  }

  /** Searches on another day. Returns false if the return flight would then be before the outbound one. */
  dateChange(day: string): boolean {
    const data = this.pageData();
    if (!data) return false;
    const [, back] = data.params.departureDates;
    if (data.isRoundTrip && day > back) {
      void this.alert.showMessageAlert('出发时间不能大于到达时间');
      return false;
    }
    this.setDates([day, back]);
    return true;
  }

  async openCalendar(): Promise<void> {
    const data = this.pageData();
    if (!data) return;
    const { isRoundTrip, params } = data;
    const today = todayAt(params.departure);
    const days = await this.datePicker.pickTrip(params.departureDates, isRoundTrip, { today });
    if (days.length) this.setDates([days[0], days[1] ?? params.departureDates[1]]);
  }

  /** Opens the page of a flight offer. Ignores a second tap while that page opens. */
  select(offer: IntFlightOffer): Promise<void> {
    return this.steps.run(async () => {
      const [data, answer] = [this.pageData(), this.answer()];
      if (!data || !answer) return;
      const context = withChosenOffer(data, answer, offer, this.hasTax());
      await firstValueFrom(this.search.updateData(IntFlightPageKeys.bunkList(this.tripIndex), context));
      await this.router.push('bunk-list');
    });
  }

  /** Goes back to the list of outbound flights, which then searches again. */
  async changeOutbound(): Promise<void> {
    await this.router.backToPath('flight/list', this.tripIndex - 1);
    this.search.research();
  }

  private setup(data: IntFlightSearchContext | undefined): void {
    // Go back to the search form if no search for international flights is stored. A search for domestic
    // flights may have replaced it.
    if (!data?.params) return void this.router.back(true);
    this.pageData.set({ ...data, tripIndex: this.tripIndex });
    this.currentSortRule.set(defaultSortRule);
    this.query();
  }

  /**
   * Searches again when the booking form sends the user back to this list: because the flights are sold out,
   * because their price is out of date, or because the user has switched between business and private trip.
   */
  private followFillOrder(): void {
    this.search
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(value => {
        const data = this.pageData();
        const adults = value?.adults;
        const isCountChanged = !!data && !!adults && adults !== data.params.adults;
        if (isCountChanged) this.pageData.set({ ...data, params: { ...data.params, adults } });
        // If a search is already running, wait for its result instead of starting another one. But if the
        // number of adults has changed, that result would be wrong, so search again in any case.
        if (isCountChanged || this.status() !== 'loading') this.query();
      });
    this.search
      .watchResetPageData()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.loads.next());
  }

  private sendRequest(data: IntFlightSearchContext): Observable<IntFlightSearchResult | null> {
    const previous = data.queryInfo?.[this.tripIndex - 1];
    if (this.tripIndex && !previous) {
      this.status.set(undefined);
      return EMPTY;
    }
    const answer$ = previous
      ? this.search.queryIntFlightsMulti(previous)
      : this.search.queryIntFlights(buildIntFlightSearchRequest(data));
    return answer$.pipe(
      catchError((error: unknown) => {
        this.logger.warn('sendRequest', error);
        const isRefused = isBusinessError(error);
        this.isExpired = isRefused && error.code === expired;
        this.message.set(isRefused ? error.message : undefined);
        this.status.set(isRefused ? 'searchNoData' : errorStatusOf(error));
        return EMPTY;
      }),
    );
  }

  /**
   * If the chosen departure day is over, searches for today instead. That happens if the page was open
   * overnight.
   */
  private skipPastDays(data: IntFlightSearchContext): void {
    const today = todayAt(data.params.departure);
    this.startDate.set(today);
    const { departureDates } = data.params;
    if (this.tripIndex || departureDates[0] >= today) return;
    const days = departureDates.map(day => laterOf(day, today));
    this.pageData.set({ ...data, params: { ...data.params, departureDates: days } });
  }

  private setDates([there, back]: readonly (string | undefined)[]): void {
    const data = this.pageData();
    if (!data || !there) return;
    const departureDates = back ? [there, laterOf(there, back)] : [there];
    const changed = { ...data, params: { ...data.params, departureDates } };
    this.pageData.set(changed);
    this.query();
    void this.keep(changed);
  }

  private async keep(data: IntFlightSearchContext): Promise<void> {
    // Store the whole search, not only its new days: another browser tab may have stored another search.
    await firstValueFrom(this.search.updateData(IntFlightPageKeys.list(this.tripIndex), data));
    this.search.refreshHomeDays(data.params.departureDates);
  }
}
