import { Injectable, computed, inject, signal } from '@angular/core';
import { CabinFilterOptions, FilterName, SortType } from '@app/core/constants';
import { getLogger } from '@app/core/logging/logger';
import { FlightFilterSourceUtils } from '@app/shared/format/flight/flight-filter-source-utils';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import type { FlightInfo } from '../../shared/flight-records';
import { FlightFilterHelper } from '@app/shared/format/flight/flight-filter-helper';
import { allCabins } from '../flight-list-data';
import { FlightSearchVariant } from '../flight-search-variant';
import {
  applyListFilters,
  getSelectedFilterKeys,
  processBunkPrice,
  sortFlights,
  withMinPriceBunk,
} from '../list-filters';

/** Filters, cabins and sort order of a flight list. */
@Injectable()
export class ListViewService {
  private readonly searchVariant = inject(FlightSearchVariant);
  private readonly logger = getLogger('SearchFlightPageComponent');

  /**
   * The flights of the latest response. For a ticket change, only those to which the ticket may be changed.
   */
  readonly flights = signal<readonly FlightInfo[]>([]);
  readonly sortingFlag = signal<SortType>(SortType.timeAscending);
  readonly bunkType = signal(allCabins);
  /**
   * The price below which the list shows no cabins. For a ticket change, this is the price of the ticket. -1
   * shows all cabins.
   */
  minPrice = -1;
  isChange = false;

  private readonly currentFilterParams = signal<readonly SearchFilterGroup[]>([]);
  private readonly chosenGroups = computed(() =>
    FlightFilterHelper.getSelectedFilters(this.currentFilterParams()),
  );
  /** True if the user has chosen a filter. The first option of a group, such as 不限舱位, filters nothing. */
  readonly isFilterChange = computed(() =>
    this.currentFilterParams().some(({ items }) => items.slice(1).some(({ isSelected }) => isSelected)),
  );
  /**
   * The flights with the cabin data that the rows show. Computed once for each response, not again when the
   * user taps a filter: on an old phone, it takes too long to copy all cabins of a long list.
   */
  private readonly priced = computed(() => processBunkPrice(this.flights()));
  private readonly prepared = computed(() => withMinPriceBunk(this.priced(), this.bunkType(), this.minPrice));
  private readonly found = computed(() =>
    applyListFilters(this.chosenGroups(), this.prepared(), this.minPrice),
  );
  readonly filteredFlights = computed(() => sortFlights(this.found(), this.sortingFlag()));
  readonly areAllFilteredOut = computed(() => !this.filteredFlights().length && this.flights().length > 0);

  /** The filters that the open filter panel edits. Undefined while the panel is closed. */
  readonly filterSource = signal<SearchFilterGroup[] | undefined>(undefined);

  start(bunkType: string, ticketPrice: number | undefined): void {
    this.bunkType.set(bunkType);
    this.isChange = ticketPrice !== undefined;
    this.minPrice = ticketPrice ?? -1;
    this.sortingFlag.set(SortType.timeAscending);
  }

  show(flights: readonly FlightInfo[]): void {
    this.flights.set(flights);
    // A new search resets all filters but the cabin.
    this.apply(this.freshGroups(flights));
    if (this.filterSource()) this.showFilterBoard();
  }

  showFilterBoard(): void {
    this.logger.info('showFilterBoard');
    const current = this.flights().length ? this.currentFilterParams() : undefined;
    this.filterSource.set(
      current ? FlightFilterSourceUtils.createFilterSource(false, [], current) : this.freshGroups([]),
    );
  }

  cancelFilter(): void {
    this.filterSource.set(undefined);
  }

  filterFlights(groups: readonly SearchFilterGroup[]): void {
    this.cancelFilter();
    this.apply(groups);
    // Shows the chosen cabin in the search form of government users, too. A ticket change doesn't do this,
    // since the search form is only for new bookings.
    const bunkType = CabinFilterOptions.find(option => option.key === this.bunkType());
    if (!this.isChange && bunkType) this.searchVariant.searches.refreshHome({ bunkType });
  }

  clearFilters(): void {
    this.filterFlights(this.newGroups(this.flights()));
  }

  sortByTime(): void {
    const { timeAscending, timeDescending } = SortType;
    this.sort(this.sortingFlag() === timeAscending ? timeDescending : timeAscending);
  }

  sortByPrice(): void {
    const { priceAscending, priceDescending } = SortType;
    this.sort(this.sortingFlag() === priceAscending ? priceDescending : priceAscending);
  }

  private sort(order: SortType): void {
    this.logger.info('sort', order);
    this.sortingFlag.set(order);
  }

  private apply(groups: readonly SearchFilterGroup[]): void {
    this.currentFilterParams.set(groups);
    this.updateBunkType();
  }

  private updateBunkType(): void {
    const cabins = this.chosenGroups().find(isCabinGroup);
    this.bunkType.set(cabins ? getSelectedFilterKeys(cabins) : allCabins);
  }

  /** Creates new filters for these flights. Only the cabin that the user has chosen stays selected. */
  private freshGroups(flights: readonly FlightInfo[]): SearchFilterGroup[] {
    const groups = this.newGroups(flights);
    for (const item of groups.find(isCabinGroup)?.items ?? []) {
      item.isSelected = item.keyValue.key === this.bunkType();
    }
    return groups;
  }

  private newGroups(flights: readonly FlightInfo[]): SearchFilterGroup[] {
    return FlightFilterSourceUtils.createFilterSource(true, flights, undefined, this.isChange);
  }
}

const isCabinGroup = (group: SearchFilterGroup): boolean => group.filterName === FilterName.bunkType;
