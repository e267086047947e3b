import { Component, afterNextRender, computed, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, Subject, debounceTime, map } from 'rxjs';
import { intHotelMapInfoCacheKey } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { injectCurrentDays, onPageReturn } from '@app/hotel/search/page-return';
import { HotelFilterTabsComponent } from '@app/hotel/search/filter-tabs/hotel-filter-tabs.component';
import { HotelGoTopComponent } from '@app/hotel/search/go-top/go-top.component';
import { mapBlockOf } from '@app/hotel/search/hotel-list/list-view';
import { RowWindow } from '@app/hotel/search/hotel-list/row-window';
import { HotelListLoadingComponent } from '@app/hotel/search/hotel-list-loading/hotel-list-loading.component';
import { phoneTimeOf } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { type LoadedPage, PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { IntHotelSearchHttpService } from '../../int-hotel-search-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntHotelDatePickerService } from '../int-hotel-date-picker.service';
import type {
  IntHotelBrief,
  IntHotelRoomData,
  IntHotelSearchFilter,
  IntHotelSearchRequest,
  PriceRangeCondition,
} from '../../records';
import {
  type CompositeChoice,
  IntHotelCompositeFilterComponent,
} from '../composite-filter/composite-filter.component';
import { IntHotelListItemComponent } from '../hotel-list-item/int-hotel-list-item.component';
import { PriceRangeComponent } from '../price-range/price-range.component';
import { descOf, filterOf } from '../price-range/price-condition';
import {
  IntSortFilterComponent,
  type IntSortOption,
  intSortOptions,
} from '../sort-filter/int-sort-filter.component';

/** How many ms the page waits for further taps and drags in a filter before it searches. */
const pause = 1000;

/** The list of international hotels, with its filters. */
@Component({
  selector: 'app-int-hotel-list',
  imports: [
    CustomBackButtonComponent,
    FormatDatePipe,
    HotelFilterTabsComponent,
    HotelGoTopComponent,
    HotelListLoadingComponent,
    IntHotelListItemComponent,
    IntSortFilterComponent,
    IntHotelCompositeFilterComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoSearchBarComponent,
    PagedListComponent,
    PriceRangeComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './int-hotel-list.page.html',
  styleUrls: ['../../../hotel/search/list-head.scss', './int-hotel-list.page.scss'],
})
export class IntHotelListPage {
  private readonly http = inject(IntHotelSearchHttpService);
  private readonly search = inject(IntHotelSearchService);
  private readonly datePicker = inject(IntHotelDatePickerService);
  private readonly currentDays = injectCurrentDays(phoneTimeOf);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);

  private readonly content = viewChild.required(IonContent);
  private readonly choices = new Subject<void>();

  protected readonly sort = signal(intSortOptions[0]);
  protected readonly openTab = signal(-1);
  protected readonly compositeDesc = signal('');
  /**
   * The search conditions that the user has chosen. The list may still show hotels for earlier conditions,
   * which are in `searched`.
   */
  protected readonly context = signal<IntHotelSearchRequest | undefined>(
    this.search.searchContext && { ...this.search.searchContext },
  );
  private searched = this.context();
  private roomData?: IntHotelRoomData;
  /**
   * The price and diamond levels that the filter panel gets when it opens. A new value while it is open would
   * replace what the user is choosing.
   */
  protected readonly priceCondition = computed(() => {
    this.openTab();
    return untracked(() => this.context()?.filter?.priceCondition);
  });
  protected readonly tabs = computed(() => [
    { default: '默认排序', desc: this.sort().type && this.sort().title },
    { default: '价格钻级', desc: descOf(this.context()?.filter?.priceCondition) },
    { default: '综合筛选', desc: this.compositeDesc() },
  ]);
  protected readonly hotels = new PagedList<IntHotelBrief>(({ after = 1 }) => this.loadPage(after));
  protected readonly rows = new RowWindow(this.hotels.rows, 142);

  constructor() {
    if (this.context()) this.hotels.search();
    // The user can change the numbers of rooms and guests on the page of a hotel that this list has opened.
    // The next hotel opens with them.
    this.search
      .getRoomCountsHere()
      .pipe(takeUntilDestroyed())
      .subscribe(counts => (this.roomData = counts));
    onPageReturn(night => {
      const days = this.pickedDays();
      if (days[0] && days[0] < night) this.takeDays(this.currentDays(days));
    }, phoneTimeOf);
    this.choices.pipe(debounceTime(pause), takeUntilDestroyed()).subscribe(() => {
      // "确定" or the search key may have started this search already. If it has failed, the user can retry it.
      if (this.context() !== this.searched) this.searchAnew();
    });
    afterNextRender(async () => this.rows.follow(await this.content().getScrollElement()));
  }

  ionViewWillEnter(): void {
    this.rows.willEnter();
  }

  /** After a reload of the app no search conditions are left, so the page goes back to the search form. */
  ionViewDidEnter(): void {
    if (!this.context()) void this.router.backToPath('/hotel');
  }

  ionViewWillLeave(): void {
    this.rows.willLeave();
    this.openTab.set(-1);
  }

  protected chooseSort(sort: IntSortOption): void {
    this.sort.set(sort);
    this.openTab.set(-1);
    this.choose({ orderByField: sort.type, orderByDirection: sort.value });
  }

  protected choosePrice(condition: PriceRangeCondition): void {
    this.chooseFilter(filterOf(condition));
  }

  protected chooseComposite({ desc, filterParams }: CompositeChoice): void {
    this.compositeDesc.set(desc);
    this.chooseFilter({ bedTypeId: undefined, breakfastTypeId: undefined, ...filterParams });
  }

  protected chooseKeyword(hotelKeyWord = ''): void {
    if (hotelKeyWord === (this.context()?.filter?.hotelKeyWord ?? '')) return;
    this.chooseFilter({ hotelKeyWord: hotelKeyWord || undefined });
  }

  /**
   * Called by "确定" in a filter: starts the search at once. Without that tap, the search waits for further
   * changes.
   */
  protected finish(): void {
    this.openTab.set(-1);
    this.searchAnew();
  }

  protected async pickDays(): Promise<void> {
    const days = await this.datePicker.pick(this.pickedDays());
    if (days) this.takeDays(days);
  }

  protected openHotel(hotel: IntHotelBrief): void {
    this.restoreConditions();
    void this.storage.saveValue(intHotelMapInfoCacheKey, hotel);
    void this.router.push('int-hotel-detail', { queryParams: { hotelId: hotel.hotelId } });
  }

  protected async showMap(): Promise<void> {
    if (this.hotels.status() !== 'rows') return;
    this.restoreConditions();
    const scroll = await this.content().getScrollElement();
    const hotelList = mapBlockOf(this.hotels.rows(), scroll, innerHeight);
    void this.router.push('map', { queryParams: { from: 'list', hotelList } });
  }

  /**
   * Called before the user leaves this list for a hotel or the map. The page of a hotel reads the dates,
   * rooms and guests from `IntHotelSearchService`, which may by now contain those of another search: for
   * example, if the user has booked an old order again in another tab of the tab bar. So put those of this
   * list back.
   */
  private restoreConditions(): void {
    const context = this.context();
    if (context) this.search.updateContext({ ...context });
    this.search.updateRoomCountForDetail(this.roomData);
  }

  protected scrollToTop(): void {
    void this.content().scrollToTop(250);
  }

  private loadPage(pageNum: number): Observable<LoadedPage<IntHotelBrief, number>> {
    const context = this.searched!;
    return this.http.search({ ...context, pageNum }).pipe(
      map(answer => {
        const { hotels = [], pagination } = answer ?? {};
        const isLast =
          !hotels.length || pageNum * (context.countPerPage ?? 20) >= (pagination?.totalCount ?? 0);
        return { rows: hotels, next: isLast ? undefined : pageNum + 1 };
      }),
    );
  }

  private pickedDays(): [string, string] {
    const { checkInDate = '', checkOutDate = '' } = this.context() ?? {};
    return [checkInDate, checkOutDate];
  }

  private takeDays([checkInDate, checkOutDate]: [string, string]): void {
    this.search.updateSearchDate([checkInDate, checkOutDate]);
    this.choose({ checkInDate, checkOutDate });
    this.searchAnew();
  }

  private chooseFilter(filter: IntHotelSearchFilter): void {
    this.choose({ filter: { ...this.context()?.filter, ...filter } });
  }

  private choose(part: Partial<IntHotelSearchRequest>): void {
    this.context.update(context => context && { ...context, ...part });
    this.choices.next();
  }

  /**
   * Searches again only if the search conditions have changed or the last search failed. Otherwise the list
   * keeps its hotels.
   */
  protected searchAnew(): void {
    const context = this.context();
    const isSame = JSON.stringify(context) === JSON.stringify(this.searched);
    if (!context || (isSame && this.hotels.status() !== 'failed')) return;
    this.searched = context;
    this.hotels.clear();
    this.hotels.search();
  }
}
