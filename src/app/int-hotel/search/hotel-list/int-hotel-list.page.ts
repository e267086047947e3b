import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { map } from 'rxjs';
import { intHotelMapInfoCacheKey } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { HotelFilterTabsComponent } from '@app/hotel/search/filter-tabs/hotel-filter-tabs.component';
import { HotelListLoadingComponent } from '@app/hotel/search/hotel-list-loading/hotel-list-loading.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { DiamondComponent } from '../../diamond/diamond.component';
import { IntHotelSearchHttpService } from '../../int-hotel-search-http.service';
import { IntHotelSearchService } from '../../int-hotel-search.service';
import { IntStayDaysService } from '../../int-stay-days.service';
import type {
  IntHotelBrief,
  IntHotelSearchFilter,
  IntHotelSearchRequest,
  PriceRangeCondition,
} from '../../records';
import { IntHotelCompositeFilterComponent } from '../composite-filter/composite-filter.component';
import { PriceRangeComponent } from '../price-range/price-range.component';
import { descOf, filterOf } from '../price-range/price-condition';

const sorts = [
  { title: '默认排序', field: undefined, direction: undefined },
  { title: '低价优先', field: 'price', direction: 'asc' },
  { title: '高价优先', field: 'price', direction: 'desc' },
];

/** The hotels of a search abroad, with all that narrows it. */
@Component({
  selector: 'app-int-hotel-list',
  imports: [
    CustomBackButtonComponent,
    DiamondComponent,
    FormatDatePipe,
    HotelFilterTabsComponent,
    HotelListLoadingComponent,
    IntHotelCompositeFilterComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoImgComponent,
    OrvoSearchBarComponent,
    PagedListComponent,
    PriceRangeComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './int-hotel-list.page.html',
  styleUrl: './int-hotel-list.page.scss',
})
export class IntHotelListPage {
  private readonly http = inject(IntHotelSearchHttpService);
  private readonly search = inject(IntHotelSearchService);
  private readonly days = inject(IntStayDaysService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);

  protected readonly sorts = sorts;
  protected readonly sort = signal(sorts[0]);
  protected readonly openTab = signal(-1);
  protected readonly compositeDesc = signal('');
  protected readonly context = signal<IntHotelSearchRequest | undefined>(
    this.search.searchContext && { ...this.search.searchContext },
  );
  protected readonly tabs = computed(() => [
    { default: '默认排序', desc: this.sort().field && this.sort().title },
    { default: '价格钻级', desc: descOf(this.context()?.filter?.priceCondition) },
    { default: '综合筛选', desc: this.compositeDesc() },
  ]);
  protected readonly hotels = new PagedList<IntHotelBrief>(({ after: pageNum = 1 }) => {
    const context = this.context()!;
    return this.http.search({ ...context, pageNum }).pipe(
      map(({ hotels = [], pagination }) => {
        const isLast =
          !hotels.length || pageNum * (context.countPerPage ?? 20) >= (pagination?.totalCount ?? 0);
        return { rows: hotels, next: isLast ? undefined : pageNum + 1 };
      }),
    );
  });

  constructor() {
    if (this.context()) this.hotels.search();
  }

  /** After a reload nobody knows what was searched for. */
  ionViewDidEnter(): void {
    if (!this.context()) void this.router.backToPath('/hotel');
  }

  ionViewWillLeave(): void {
    this.openTab.set(-1);
  }

  protected chooseSort(sort: (typeof sorts)[number]): void {
    this.sort.set(sort);
    this.change({ orderByField: sort.field, orderByDirection: sort.direction });
  }

  protected choosePrice(condition: PriceRangeCondition): void {
    this.changeFilter(filterOf(condition));
  }

  protected chooseComposite({
    desc,
    filterParams,
  }: {
    desc: string;
    filterParams: IntHotelSearchFilter;
  }): void {
    this.compositeDesc.set(desc);
    this.changeFilter({ bedTypeId: '', breakfastTypeId: '', ...filterParams });
  }

  protected chooseKeyword(hotelKeyWord = ''): void {
    if (hotelKeyWord !== (this.context()?.filter?.hotelKeyWord ?? '')) this.changeFilter({ hotelKeyWord });
  }

  protected async pickDays(): Promise<void> {
    const { checkInDate = '', checkOutDate = '' } = this.context() ?? {};
    const days = await this.days.pick([checkInDate, checkOutDate]);
    if (!days) return;
    this.search.updateSearchDate(days);
    this.change({ checkInDate: days[0], checkOutDate: days[1] });
  }

  protected openHotel(hotel: IntHotelBrief): void {
    void this.storage.saveValue(intHotelMapInfoCacheKey, hotel);
    void this.router.push('int-hotel-detail', { queryParams: { hotelId: hotel.hotelId } });
  }

  protected async showMap(content: IonContent): Promise<void> {
    const rows = this.hotels.rows();
    if (!rows.length) return;
    const { scrollTop, scrollHeight } = await content.getScrollElement();
    const start = Math.floor((scrollTop / scrollHeight) * (rows.length / 10)) * 10;
    void this.router.push('map', { queryParams: { from: 'list', hotelList: rows.slice(start, start + 10) } });
  }

  private changeFilter(filter: IntHotelSearchFilter): void {
    this.change({ filter: { ...this.context()?.filter, ...filter } });
  }

  private change(part: Partial<IntHotelSearchRequest>): void {
    this.openTab.set(-1);
    this.context.update(context => context && { ...context, ...part });
    this.hotels.clear();
    if (this.context()) this.hotels.search();
  }
}
