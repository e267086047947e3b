/*
 * Lets the user choose the city for a hotel search from the recent, popular, located or complete
 * list, or by typing. The lists are signals derived from the loaded city group, the stored recent
 * cities and the keyword. A choice is saved as a recent city, handed to the hotel search and
 * followed by a step back. Entries of the index can be older than the loaded list, so they are
 * first checked against it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { of } from 'rxjs';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { DeviceStatusBar } from '@app/core/device/status-bar';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type { HotelCityRecord } from '@app/shared/resources/records';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { HotelSearchService } from '../hotel-search.service';
import { searchCities, similarCities, withRecentCity } from './city-search';

/**
 * The whole record travels along in `extraInfo`, where `selectFromCache` finds it again. A missing
 * list gives no options.
 */
const asOptions = (cities: readonly HotelCityRecord[] = []): CityIndexItem<HotelCityRecord>[] =>
  cities.map(city => ({
    key: city.code ?? '',
    value: city.name ?? '',
    letter: city.pinyinName ?? '',
    extraInfo: city,
  }));

@Component({
  selector: 'app-hotel-city-list',
  imports: [
    CityIndexBarComponent,
    CustomBackButtonComponent,
    ErrorStatusComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './hotel-city-list.page.html',
  styleUrl: './hotel-city-list.page.scss',
})
export class HotelCityListPage {
  private readonly cities = inject(HotelCityListService);
  private readonly search = inject(HotelSearchService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);

  /** The city list. Null if it failed to load. */
  private readonly group = toSignal(this.cities.getCityGroup());
  private readonly recent = signal<readonly HotelCityRecord[]>([]);
  /**
   * Read once when the page is created, so a later position doesn't change the located city.
   */
  private readonly userLocation = this.search.searchContext.currentLocation;
  protected readonly cityDetail = this.userLocation?.locationDescribe ?? '';
  protected readonly locateCityInfo = toSignal(
    this.userLocation?.city ? this.cities.getCityByName(this.userLocation.city) : of(undefined),
  );

  /**
   * The group is undefined until the first result arrives and null after a failure. A failure
   * counts as loading again while a new request runs, so that a retry replaces the error at once.
   */
  protected readonly status = computed((): ReturnType<typeof failureOf> | undefined => {
    if (this.group()) return undefined;
    const isLoading = this.group() === undefined || this.cities.isFetching();
    return isLoading ? { identity: 'loading' } : failureOf(this.cities.error());
  });
  protected readonly recentOptions = computed(() => asOptions(this.recent()));
  protected readonly hotOptions = computed(() => asOptions(this.group()?.hotCities));
  protected readonly cityOptions = computed(() => asOptions(this.group()?.cities));

  protected readonly keyword = signal('');
  /**
   * An empty keyword matches every city that has a pinyin name, because each text starts with an
   * empty one.
   */
  protected readonly filterResult = computed(() => searchCities(this.group()?.cities ?? [], this.keyword()));
  /**
   * Computed only as a fallback: one direct match is enough to leave the suggestions empty.
   */
  protected readonly introduceCites = computed(() =>
    this.filterResult().length ? [] : similarCities(this.group()?.cities ?? [], this.keyword()),
  );
  private hasChosen = false;

  constructor() {
    void inject(DeviceStatusBar).useDefaultStyle();
  }

  /**
   * Ionic can show a kept page again without running the constructor. What must be fresh on each
   * visit is therefore set here.
   */
  async ionViewWillEnter(): Promise<void> {
    // Otherwise a page that is shown again would ignore every tap.
    this.hasChosen = false;
    // If the cities failed to load before, the page would show the old error until `loadData` has read the
    // storage.
    if (this.group() === null) this.cities.requestCities();
    else this.cities.loadData();
    this.recent.set((await this.storage.getValue<HotelCityRecord[]>(RecentPickKeys.hotelCity)) ?? []);
  }

  protected retry(): void {
    this.cities.requestCities();
  }

  /**
   * An event without text clears the keyword. Spaces around the text are dropped, since they would
   * prevent a match.
   */
  protected handleInput(text = ''): void {
    this.keyword.set(text.trim());
  }

  /**
   * Selects any city of the index. The stored record of a recently chosen city may be out of date, so the
   * city is looked up in the current city list.
   */
  protected selectFromCache({ extraInfo }: CityIndexItem): void {
    const city = extraInfo as HotelCityRecord;
    const all = this.group()?.cities;
    // The code goes first, so a city that was renamed is still found. The name helps if only the
    // code has changed.
    const found = all?.find(({ code }) => code === city.code) ?? all?.find(({ name }) => name === city.name);
    // While the list isn't loaded, nothing can be checked, so the stored record is used as it is.
    if (found || !all) return this.selectCity(found ?? city);
    // The list is loaded but lacks the city, so the entry is removed from the recent ones and the
    // page stays open for another choice.
    this.saveRecent(this.recent().filter(({ code }) => code !== city.code));
    void this.toast.showToast(`缓存的城市【${city.name}】已失效，请重新选择！`);
  }

  /**
   * Selects the city and closes the page. Ignores a second tap before the page has closed: it would close the
   * page below as well.
   */
  protected selectCity(city: HotelCityRecord): void {
    if (this.hasChosen) return;
    // Set before the steps below and reset only on the next visit, so the page goes back once per
    // visit.
    this.hasChosen = true;
    this.saveRecent(withRecentCity(this.recent(), city));
    void this.search.selectCity(city);
    void this.router.back();
  }

  /**
   * Changes the signal and the storage together, so the next visit reads the same list that is
   * shown now. The page doesn't wait for the write.
   */
  private saveRecent(cities: readonly HotelCityRecord[]): void {
    this.recent.set(cities);
    void this.storage.saveValue(RecentPickKeys.hotelCity, cities);
  }
}
