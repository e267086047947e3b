import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, Subject, catchError, defer, of, switchMap } from 'rxjs';
import {
  DefaultDateKeys,
  DefaultTrainRule,
  SortType,
  TrainDataKeys,
  TrainSaleFlag,
} from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { errorStatusOf, isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import { DatePickerService } from '@app/shared/ui/orvo-calendar/date-picker.service';
import type {
  TrainInfo,
  TrainSearchContext,
  TrainSearchRequest,
  TrainSearchResult,
} from '../../search-records';
import { TrainSearchHttpService } from '../../train-search-http.service';
import { PendingTrainOrders } from '../../booking/placing/pending-train-orders.service';
import { isNoTrainFound, searchRequestOf } from '../search-request';
import { TrainCalendarHelper } from '../train-calendar-helper';
import { TrainSearchContextService } from '../train-search-context.service';
import { completedTrain } from '../train-tickets';
import {
  createFilterSource,
  filterTrains,
  getLowestPrice,
  hasActiveFilter,
  selectHyperTrains,
  sortTrains,
} from './train-results';

interface ListStatus {
  key: string;
  message?: string;
}

@Injectable()
export class TrainListService {
  private readonly http = inject(TrainSearchHttpService);
  private readonly contexts = inject(TrainSearchContextService);
  private readonly orders = inject(PendingTrainOrders);
  private readonly storage = inject(StorageService);
  private readonly datePicker = inject(DatePickerService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('TrainListPageComponent');

  readonly searchContext = signal<TrainSearchContext | undefined>(undefined);
  readonly selectedDate = signal('');
  readonly today = signal('');
  readonly sortingFlag = signal<SortType>(SortType.timeAscending);
  readonly isFilterChange = signal(false);
  /** The filter groups shown in the open filter panel; undefined while the panel is closed. */
  readonly filterSource = signal<SearchFilterGroup[] | undefined>(undefined);

  private readonly searches = new Subject<TrainSearchRequest>();
  private readonly searchResult = signal<(TrainSearchResult & { foundAt: number }) | undefined>(undefined);
  /** The filter groups of the loaded trains. The open filter panel changes a copy of them. */
  private currentFilterParams: SearchFilterGroup[] = [];
  private isFilterChosen = false;
  /** The filters that the list uses. */
  private readonly filters = signal<readonly SearchFilterGroup[]>([]);
  private readonly found = computed(() =>
    filterTrains(this.searchResult()?.trainInfoList ?? [], this.filters()).map(train => ({
      ...train,
      lowestPrice: getLowestPrice(train),
    })),
  );
  readonly trains = computed(() => sortTrains(this.found(), this.sortingFlag()));

  private readonly searchStatus = signal<ListStatus | undefined>({ key: 'loading' });
  readonly errorStatus = computed(
    (): ListStatus | undefined =>
      this.searchStatus() ?? (this.trains().length ? undefined : { key: 'trainEmpty' }),
  );
  readonly areAllFilteredOut = computed(
    () => !this.trains().length && !!this.searchResult()?.trainInfoList.length,
  );

  constructor() {
    this.searches
      .pipe(
        switchMap(request => this.search(request)),
        takeUntilDestroyed(),
      )
      .subscribe(result => this.processQueryResult(result));
    // Use the search of a ticket change if one is stored, otherwise the latest search for a booking.
    defer(() => this.storage.getValue<TrainSearchContext>(TrainDataKeys.operation))
      .pipe(
        switchMap(change => (change ? of(change) : this.contexts.getLatest())),
        takeUntilDestroyed(),
      )
      .subscribe(context => {
        if (context) this.setup(context);
        // No search is stored: go back to the search form.
        else void this.router.navigateBack('', '', true);
      });
  }

  query(day = this.selectedDate()): void {
    const context = this.searchContext();
    if (!context) return;
    // If the chosen day is over, search for today. That happens if the page stayed open overnight, or if the
    // search was stored on an earlier day.
    this.today.set(chineseToday());
    const trainDate = day < this.today() ? this.today() : day;
    this.searchResult.set(undefined);
    this.searchStatus.set({ key: 'loading' });
    this.selectedDate.set(trainDate);
    this.searches.next(searchRequestOf(context, trainDate));
  }

  /**
   * Called when the page is shown. Searches again if the search result is outdated, for example after a failed
   * order.
   */
  willEnter(): void {
    const result = this.searchResult();
    if (result && this.orders.isOutdated(result.queryId)) this.query();
  }

  onSelectedDateChange(day: string): void {
    this.query(DateUtils.getYearMmDd(day));
    void this.storage.saveValue(DefaultDateKeys.defaultTrainDepartureDate, this.selectedDate());
  }

  async openCalendar(): Promise<void> {
    const { searchDayLimit } = this.searchContext()?.trainRule?.searchRule ?? DefaultTrainRule.searchRule;
    const [day] = await this.datePicker.pick(
      TrainCalendarHelper.prepareCalendarOptions(this.selectedDate(), chineseToday(), searchDayLimit - 1),
    );
    if (day) this.onSelectedDateChange(day);
  }

  /** Called by the sort buttons. The first tap sorts in ascending order, the next one in descending order. */
  sort(ascending: SortType, descending: SortType): void {
    this.sortingFlag.update(order => (order === ascending ? descending : ascending));
  }

  showFilterBoard(): void {
    const trains = this.searchResult()?.trainInfoList;
    if (this.currentFilterParams.length) {
      return this.filterSource.set(structuredClone(this.currentFilterParams));
    }
    if (!trains) return;
    const groups = createFilterSource(trains);
    // If the search found no trains, the filter panel has no stations and seats to choose from. Don't store
    // such a panel: the next search, for example on another day, would keep it instead of creating a new one.
    if (trains.length) this.currentFilterParams = groups;
    this.filterSource.set(structuredClone(groups));
  }

  cancelFilter(): void {
    this.filterSource.set(undefined);
  }

  filterTrains(groups: SearchFilterGroup[]): void {
    this.cancelFilter();
    if (!this.currentFilterParams.length) return;
    this.isFilterChosen = true;
    this.currentFilterParams = groups;
    this.applyFilters();
  }

  clearFilters(): void {
    this.filterTrains(createFilterSource(this.searchResult()?.trainInfoList ?? []));
  }

  selectTrain(train: TrainInfo): void {
    const context = this.searchContext();
    const result = this.searchResult();
    if (!context || !result) return;
    if (train.saleFlag !== TrainSaleFlag.normal) {
      return void this.alert.showAlertWithSingleButton({ title: '暂时无法购买' });
    }
    this.logger.info('selectTrain', train.trainNo);
    this.contexts.updateSearchContext({
      ...context,
      trainDate: this.selectedDate(),
      queryId: result.queryId,
      foundAt: result.foundAt,
      trainInfo: structuredClone(train),
    });
    void this.router.pushBeside('train-seat');
  }

  private setup(context: TrainSearchContext): void {
    this.searchContext.set(context);
    this.onSelectedDateChange(context.trainDate);
  }

  private search(request: TrainSearchRequest): Observable<TrainSearchResult> {
    return this.http.search(request).pipe(
      catchError((error: unknown) => {
        this.logger.warn('search', error);
        const isNothingFound = isNoTrainFound(error);
        const message = isBusinessError(error) && !isNothingFound ? error.message : undefined;
        this.searchStatus.set({ key: isNothingFound ? 'trainEmpty' : errorStatusOf(error), message });
        return EMPTY;
      }),
    );
  }

  private processQueryResult(result: TrainSearchResult): void {
    const trains = (result?.trainInfoList ?? []).map(completedTrain);
    this.searchResult.set({ ...result, trainInfoList: trains, foundAt: Date.now() });
    this.searchStatus.set(undefined);
    const context = this.searchContext();
    if (context?.isChangeOrder) {
      this.filters.set([]);
      return;
    }
    if (!trains.length) return;
    const wantsHyperTrains = context?.onlyHyperTrain && !this.isFilterChosen;
    // When the user changes the date, the filter panel normally stays as it is. But a user who searches only
    // for high-speed trains gets a new one: if the previous day had no such trains, the old panel has no
    // filter for them.
    if (wantsHyperTrains || !this.currentFilterParams.length) {
      this.currentFilterParams = createFilterSource(trains);
    }
    if (wantsHyperTrains && !selectHyperTrains(this.currentFilterParams)) {
      void this.toast.showToast('暂无高铁动车，展示全部车次');
    }
    this.applyFilters();
  }

  private applyFilters(): void {
    this.isFilterChange.set(hasActiveFilter(this.currentFilterParams));
    this.filters.set([...this.currentFilterParams]);
  }
}
