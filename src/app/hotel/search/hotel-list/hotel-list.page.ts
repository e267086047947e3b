/*
 * Connects the hotel list on the screen with the search conditions, which live in
 * HotelSearchService. Handlers here change a condition there and leave the rows alone;
 * HotelListService watches the conditions, loads the hotels and hands them back as signals. Taps
 * that open another page run through one shared guard and leave what that page needs in the search
 * service, the storage or the query parameters. Ionic keeps this page alive beneath the pages it
 * opens, so the constructor runs once but the view hooks run on each visit.
 */
import { Component, ElementRef, afterNextRender, computed, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { hotelMapInfoCacheKey } from '@app/core/constants';
import { DeviceStatusBar } from '@app/core/device/status-bar';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { Hotel } from '../../records';
import { onPageReturn } from '../page-return';
import { HotelFilterTabsComponent } from '../filter-tabs/hotel-filter-tabs.component';
import { HotelBrandFilterComponent } from '../filters/brand/hotel-brand-filter.component';
import { HotelLocationFilterComponent } from '../filters/location/hotel-location-filter.component';
import { HotelPriceRangeFilterComponent } from '../filters/price/hotel-price-range-filter.component';
import { HotelSortFilterComponent } from '../filters/sort/hotel-sort-filter.component';
import { HotelDatePickerService } from '../hotel-date-picker.service';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelGoTopComponent } from '../go-top/go-top.component';
import { HotelListItemComponent } from '../hotel-list-item/hotel-list-item.component';
import { HotelListLoadingComponent } from '../hotel-list-loading/hotel-list-loading.component';
import { HotelSearchService } from '../hotel-search.service';
import { HotelListService } from './hotel-list.service';
import { HotelQueryService } from './hotel-query.service';
import { mapBlockOf } from './list-view';
import { RowWindow } from './row-window';

/** The list of domestic hotels, with its filters. */
@Component({
  selector: 'app-hotel-list',
  imports: [
    CustomBackButtonComponent,
    FormatDatePipe,
    HotelBrandFilterComponent,
    HotelFilterTabsComponent,
    HotelGoTopComponent,
    HotelListItemComponent,
    HotelListLoadingComponent,
    HotelLocationFilterComponent,
    HotelPriceRangeFilterComponent,
    HotelSortFilterComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoSearchBarComponent,
    PagedListComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './hotel-list.page.html',
  styleUrls: ['../list-head.scss', './hotel-list.page.scss'],
  providers: [HotelQueryService, HotelListService],
})
export class HotelListPage {
  /**
   * Comes from the providers of this component, so each list page has its own instance, which ends
   * with the page.
   */
  protected readonly list = inject(HotelListService);
  private readonly search = inject(HotelSearchService);
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly memberParams = inject(MeiTuanHotelQueryParamsService);
  private readonly datePicker = inject(HotelDatePickerService);
  /**
   * Reading a required view child before the view exists throws an error. That is why this one and
   * the map element are read only after the first render or in handlers.
   */
  private readonly content = viewChild.required(IonContent);
  private readonly map = viewChild.required<ElementRef<HTMLElement>>('map');
  private readonly user = toSignal(inject(AuthService).loginUserInfo);
  /** Opens other pages. Two hotels tapped at once must not both open. */
  private readonly steps = new OneAtATime();

  /**
   * False until the user info has arrived, because the signal of the user starts as undefined.
   */
  protected readonly hasContractHotel = computed(() => !!this.user()?.corpConfig?.hasContractHotel);
  /** The index of the open filter; -1 for none. */
  protected readonly currentFilterIndex = signal(-1);
  /**
   * Receives the signal itself and not its current value, so that rows which load later also reach
   * the window.
   */
  protected readonly rows = new RowWindow(this.list.hotels.rows, 124);

  constructor() {
    void inject(DeviceStatusBar).useDefaultStyle();
    onPageReturn(() => this.search.refreshDays());
    // Injected here because inject() works only while the constructor runs, not in the later
    // callback. It is the same instance that HotelListService uses.
    const queries = inject(HotelQueryService);
    afterNextRender(async () => {
      queries.setupSearchContext(this.map().nativeElement);
      // The element that scrolls is inside ion-content, and Ionic hands it out only through a
      // promise.
      this.rows.follow(await this.content().getScrollElement());
    });
  }

  ionViewWillEnter(): void {
    // Has its counterpart in ionViewWillLeave; keep the two calls paired.
    this.rows.willEnter();
    Analytics.trackEvent('HotelList');
    // Starts locating the user now: the request for the rooms of a hotel should contain the position.
    this.memberParams.getCoordinate().subscribe();
  }

  /** After a reload of the app no search conditions are left, so the page goes back to the search form. */
  ionViewDidEnter(): void {
    // HotelListService starts no search without a city code, so the list would never load here.
    if (!this.search.searchParams?.cityCode) void this.router.backToPath('/hotel');
  }

  ionViewWillLeave(): void {
    this.rows.willLeave();
    // The page stays in memory, so an open filter would still be open when the user comes back.
    this.closeFilter();
  }

  protected closeFilter(): void {
    this.currentFilterIndex.set(-1);
  }

  protected openHotel({ hotelId }: Hotel): Promise<void> {
    return this.steps.run(() => {
      // Belongs inside the guarded step, so that the stored id changes together with the
      // navigation. Choosing a hotel starts no new search, and the list is still there on the way
      // back.
      void this.search.setHotelId(hotelId!);
      return this.router.push('room-list');
    });
  }

  protected async showAddressMap(hotel: Hotel): Promise<void> {
    const info = HotelDisplayHelper.getMapInfo(hotel);
    // A hotel without coordinates has no map data, so the tap does nothing.
    if (!info) return;
    await this.steps.run(async () => {
      // Awaited before the navigation, so that the data is already stored when the map page opens.
      await this.storage.saveValue(hotelMapInfoCacheKey, info);
      return this.router.push('map');
    });
  }

  protected async onShowMapList(): Promise<void> {
    // While the list is loading or empty, there is nothing to put on the map.
    if (this.list.hotels.status() !== 'rows') return;
    await this.steps.run(async () => {
      const scroll = await this.content().getScrollElement();
      // Picks the group of ten hotels the user is looking at. With 45 rows of 100 px, a scroll
      // position of 1000 px on a screen of 800 px gives the hotels with index 10 to 19. This has
      // to happen before the navigation, while the position can still be measured.
      this.search.searchContext.hotelList = mapBlockOf(this.list.hotels.rows(), scroll, innerHeight);
      return this.router.navigateForward('map-list', true);
    });
  }

  /**
   * Opens the keyword page from the search bar. Without `blur`, the search bar would have the focus again
   * when the user comes back.
   */
  protected openPicker(): Promise<void> {
    (document.activeElement as HTMLElement | null)?.blur();
    const { city } = this.search.searchContext;
    const queryParams = { code: city?.code, keyword: this.list.keyWord() };
    return this.steps.run(() => this.router.navigateForward('search-condition', true, { queryParams }));
  }

  /**
   * Removes the keyword when the user taps the clear button of the search bar: `text` is then undefined. The
   * user can't type here, because a tap on the search bar opens the keyword page.
   */
  protected onChangeKeyWord(text: string | undefined): void {
    // Only undefined counts as clearing; an empty string changes nothing. The call without an
    // argument removes the keyword.
    if (text === undefined) void this.search.updateKeyWord();
  }

  protected async openCalendar(): Promise<void> {
    this.closeFilter();
    // Starts from the days of the current search, which are two empty strings if none are set.
    // Without a result from the picker, the conditions stay as they are.
    const days = await this.datePicker.pick(this.list.pickedDays());
    if (days) void this.search.updateCheckDates(...days);
  }

  protected scrollToTop(): void {
    // The argument is the duration of the scroll animation in milliseconds.
    void this.content().scrollToTop(250);
  }
}
