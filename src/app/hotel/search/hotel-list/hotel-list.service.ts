/*
 * Turns changes of the search conditions into a paged list of hotels and into signals for the
 * page. A change resets the list and starts a search; the list then calls loadPage for each page,
 * which sends a query through HotelQueryService and waits for its result. The cursor and the
 * radius link one page to the next.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, defer, map, merge } from 'rxjs';
import { type LoadedPage, PagedList } from '@app/shared/ui/paged-list/paged-list';
import { HotelSearchProtocolType } from '../../hotel-constants';
import type { Hotel, HotelSearchContext } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { HotelQueryService, defaultRadius, queryOf } from './hotel-query.service';
import { filterTabs } from './list-view';

/**
 * Anything except null and undefined, since undefined stands for the first page and for the end of
 * the list.
 */
type Cursor = NonNullable<unknown>;

/**
 * Loads the hotels for the current search conditions. Each update of the conditions loads them again, also one
 * without a change, and also while another page covers the list.
 */
@Injectable()
export class HotelListService {
  private readonly search = inject(HotelSearchService);
  private readonly queries = inject(HotelQueryService);
  private readonly context = signal<HotelSearchContext>({});
  /**
   * Carried from one page to the next within a search; each new search starts again from the
   * default.
   */
  private currentRadius = defaultRadius;

  readonly hotels = new PagedList<Hotel, Cursor>(({ after }) => this.loadPage(after));
  readonly filterTypeList = computed(() => filterTabs(this.context()));
  readonly keyWord = signal<string | undefined>(undefined);
  readonly cityName = computed(() => this.context().city?.name);
  readonly pickedDays = computed(() => {
    const { checkInDate = '', checkOutDate = '' } = this.context().searchParams ?? {};
    return [checkInDate, checkOutDate];
  });
  readonly searchProtocolType = computed(
    () => this.context().searchParams?.searchProtocolType ?? HotelSearchProtocolType.All,
  );

  constructor() {
    this.search
      .watchSearchParams()
      .pipe(takeUntilDestroyed())
      .subscribe(params => params?.cityCode && this.handleParamsChange());
  }

  toggleProtocol(): void {
    const { All, ProtocolPriceOnly } = HotelSearchProtocolType;
    void this.search.updateProtocolType(this.searchProtocolType() === All ? ProtocolPriceOnly : All);
  }

  private handleParamsChange(): void {
    // The context and the radius must be set before search() below, because loadPage builds its
    // query from them.
    this.context.set(this.search.searchContext);
    this.keyWord.set(this.search.keyWord);
    this.currentRadius = defaultRadius;
    // Removes the old hotels at once, so they don't stay visible under the new conditions.
    this.hotels.clear();
    this.hotels.search();
  }

  private loadPage(searchAfter?: Cursor): Observable<LoadedPage<Hotel, Cursor>> {
    const query = { ...queryOf(this.context().searchParams, this.currentRadius), searchAfter };
    const answer = this.queries.getResult().pipe(
      map(({ list, hasMore, radius, error }) => {
        // HotelQueryService delivers errors as values, which keeps its stream alive for later
        // queries. Throwing here fails only this page, and the radius stays as it was.
        if (error) throw error;
        this.currentRadius = radius;
        // Without more hotels, or if the last one has no sort values, the cursor is undefined and
        // the list ends. An empty page ends it too.
        return { rows: list, next: (hasMore && list.at(-1)?.sortValues) || undefined };
      }),
    );
    // Subscribes to the results before it sends the query. A result that arrives before the subscription is
    // lost.
    return merge(
      answer,
      defer(() => {
        // EMPTY adds no value of its own, so the page comes only from the results above.
        this.queries.query(query);
        return EMPTY;
      }),
    );
  }
}
