import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { catchError, defer, firstValueFrom, map, of, switchMap, take, timeout } from 'rxjs';
import {
  HotelLinkLoginPrepareService,
  type LinkLoginSearchParams,
} from '@app/approval/link-login-prepare.service';
import { hotelHomeSearchKey } from '@app/core/constants/cache-keys';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type { HotelCityRecord } from '@app/shared/resources/records';
import type { HotelSearchContext, HotelUserLocation } from '../../records';
import { HotelDatePickerService } from '../hotel-date-picker.service';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelSearchService } from '../hotel-search.service';
import { HotelPriceRangeModalComponent } from '../price-range-modal/price-range-modal.component';
import { firstNight } from '../search-params';

const fallbackCity = '深圳';
const storageKeyOf = ({ id }: { id: string }): string => `${hotelHomeSearchKey}-${id}`;
/**
 * How many ms a search waits at most for data that is still loading: the travel approval, the user's
 * position, and the city list, which shows whether the chosen city still exists.
 */
const searchLimit = 3000;
/** How many ms the form waits at most for the map script, which it needs to find the user's city. */
const mapLimit = 2000;

/** The parts of the form. Data that loads late does not replace a part that the user has changed. */
const parts = ['city', 'days', 'type', 'conditions'] as const;
type Touched = (typeof parts)[number];

/**
 * Remembers which parts of the form the user has changed since the app started. If the form is closed and
 * opened again, for example after a look at international hotels, data that loads late doesn't replace these
 * parts.
 */
@Injectable({ providedIn: 'root' })
class ChosenParts {
  readonly all = userState<ReadonlySet<Touched>>(new Set());
  /** The travel type that the user chose last in the form. A booking can have another one. */
  readonly isOnBusiness = userState(true);
}

/** State of the domestic search form. City, dates and conditions are stored in `HotelSearchService`. */
@Injectable() // provided by the form: each opened form has its own
export class HotelSearchFormService {
  private readonly search = inject(HotelSearchService);
  private readonly cities = inject(HotelCityListService);
  private readonly linkLogin = inject(HotelLinkLoginPrepareService);
  private readonly location = inject(GeoLocationService);
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);
  private readonly datePicker = inject(HotelDatePickerService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  /**
   * Shows whether the user is still on this page. If the user leaves while the form waits for data, no other
   * page may open.
   */
  private readonly watchPage = injectPageWatch();
  private readonly untilUserChange = takeUntilUserChange();
  private readonly logger = getLogger('HotelSearchFormComponent');

  readonly isOnBusiness = signal(true);
  /** True if city and dates come from the travel approval of a link login. */
  readonly useExternalParams = signal(false);
  /** True if the travel approval of a link login allows business trips only. */
  readonly isTypeFixed = signal(false);
  readonly selectedCity = signal<HotelCityRecord | undefined>(undefined);
  /** The user's address, such as a street, after a tap on the location button. Otherwise empty. */
  readonly cityDetail = toSignal(
    this.search.watchContext().pipe(
      map(() => this.search.searchContext.currentLocation),
      map(location => (location?.isManual && location.locationDescribe) || ''),
    ),
    { initialValue: '' },
  );
  readonly isSearching = signal(false);
  private readonly chosen = inject(ChosenParts);
  private readonly touched = new Set(this.chosen.all.value);
  private isSeeding = true;
  /** Resolves when the user's last search and the travel approval have filled the form. */
  private readonly filled: Promise<void>;
  private located?: Promise<void>;
  readonly isLocating = signal(false);

  readonly params = toSignal(this.search.watchSearchParams());
  readonly today = injectToday();
  private readonly firstNight = injectToday(firstNight);
  readonly pickedDays = computed(() => {
    // Recalculates on a new day, and when last night can't be booked any more, because past dates are replaced.
    this.today();
    this.firstNight();
    return [...this.search.pickedDays];
  });
  readonly nightNote = computed(() => HotelDisplayHelper.getNightNote(this.firstNight(), this.today()));

  constructor() {
    const { currentCity } = this.search;
    this.selectedCity.set(currentCity);
    if (!currentCity) this.touched.delete('city');
    this.search
      .watchCurrentCity()
      .pipe(takeUntilDestroyed())
      .subscribe(city => this.takeCity(city));
    this.search
      .watchSearchParams()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.touch('conditions'));
    this.isSeeding = false;
    // Data that loads late fills only the parts of the form that the user hasn't changed. When the form
    // closes, all parts are marked as changed, so that late data can't change the search of the next page.
    inject(DestroyRef).onDestroy(() => this.touchAll());
    this.setType(this.chosen.isOnBusiness.value);
    this.filled = this.fill();
  }

  chooseType(isOnBusiness: boolean): void {
    this.touch('type');
    this.chosen.isOnBusiness.next(isOnBusiness);
    this.setType(isOnBusiness);
  }

  pickCity(): void {
    void this.open('city-list');
  }

  async pickDays(): Promise<void> {
    const days = await this.datePicker.pick(this.search.pickedDays);
    if (!days) return;
    this.touch('days');
    this.search.pickedDays = days;
  }

  /**
   * Called by a tap on the keyword field. The travel approval of a link login can change the city and the
   * dates of the form. So the keyword page opens only after the approval has loaded.
   */
  async pickKeyword(): Promise<void> {
    await this.whileBusy(async isPageActive => {
      if (!(await this.waitForLateData()) || !isPageActive()) return;
      if (this.selectedCity()) await this.open('search-condition');
      else void this.toast.showToast('请先选择城市');
    });
  }

  clearKeyword(): void {
    void this.search.clearSearchCondition();
  }

  async pickPrice(): Promise<void> {
    await this.windows.show(
      { component: HotelPriceRangeModalComponent, cssClass: 'hotel-price-range-modal' },
      false,
    );
  }

  clearPrice(): void {
    void this.search.clearPriceCondition();
  }

  /**
   * Called by a tap on the location button. Finds the user's city, and searches around the user if the device
   * reports their exact position.
   */
  async locate(): Promise<void> {
    const isPageActive = this.watchPage();
    const found = await firstValueFrom(
      this.loading.cover(
        '正在定位',
        defer(() => this.locateUser()),
        backAllowed,
      ),
    );
    if (!found || !isPageActive()) return;
    const city = found.city ? await this.cityNamed(found.city) : undefined;
    if (!isPageActive()) return;
    if (!city) return void this.toast.showToast('城市定位失败，请手动选择');
    void this.search.selectCity(city);
    void this.search.updateCurrentLocation({ ...found, isManual: !!found.locationDescribe });
  }

  async startSearch(): Promise<void> {
    await this.whileBusy(async isPageActive => {
      const chosen = this.selectedCity();
      const [checked, isUnchanged] = await Promise.all([
        chosen && this.checkCity(chosen),
        this.waitForLateData(),
      ]);
      if (!isUnchanged || !isPageActive()) return;
      // If the user has chosen no city, `selectedCity` is now the city where they are, unless the form failed
      // to locate them.
      const city = chosen ? checked : this.selectedCity();
      if (city) {
        this.keepSearch(city);
        await this.router.push('list');
      } else if (chosen) {
        void this.toast.showToast(`缓存的城市【${chosen.name}】已失效，请重新选择！`);
        void this.search.selectCity(undefined);
      } else void this.toast.showToast('请选择城市');
    });
  }

  private async whileBusy(act: (isPageActive: () => boolean) => Promise<void>): Promise<void> {
    if (this.isSearching()) return;
    this.isSearching.set(true);
    try {
      await act(this.watchPage());
    } finally {
      this.isSearching.set(false);
    }
  }

  /**
   * Called before a search starts or the keyword page opens. Waits until the travel approval of a link login
   * has loaded, and also the user's position if the form has no city, but no longer than `searchLimit`.
   * Returns false if the travel approval has just changed the form: the user must see the change first.
   */
  private async waitForLateData(): Promise<boolean> {
    const wasBound = this.useExternalParams();
    const isReady = this.filled.then(() => (this.selectedCity() ? undefined : this.located));
    await Promise.race([isReady, new Promise(done => setTimeout(done, searchLimit))]);
    if (this.useExternalParams() !== wasBound) return false;
    // If the form has a city, the next page now opens and searches with what the form shows. So mark all
    // parts of the form as changed by the user: a travel approval that loads late then can't replace them.
    if (this.selectedCity()) this.touchAll();
    return true;
  }

  private keepSearch(city: HotelCityRecord): void {
    // `city` is the city of the form, as the gateway lists it today. Its code may have changed since the
    // user's last search. Without this line, `selectCity` would take it for another city and clear the search
    // conditions.
    this.selectedCity.set(city);
    void this.search.selectCity(city);
    const isOnBusiness = this.isOnBusiness();
    const [checkInDate, checkOutDate] = this.search.pickedDays;
    void this.search.updateSearchParams({
      ...this.search.searchParams,
      travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
      checkInDate,
      checkOutDate,
      useExternalParams: this.useExternalParams(),
      cityCode: city.code,
    });
    const context: HotelSearchContext = { ...this.search.searchContext, isOnBusiness, city };
    void this.search.updateContext(context);
    this.auth.loginUserInfo
      .pipe(take(1), this.untilUserChange())
      .subscribe(user => void this.storage.saveValue(storageKeyOf(user), context));
  }

  /** Looks up the city in the gateway's city list. If the list can't be loaded, returns the given record. */
  private async checkCity(city: HotelCityRecord): Promise<HotelCityRecord | undefined> {
    const group = await firstValueFrom(
      this.cities.getCityGroup().pipe(timeout({ first: searchLimit, with: () => of(null) })),
    );
    if (!group) return city;
    return firstValueFrom(this.cities.getCityFromCache(city.code, city.name));
  }

  /**
   * Sets the travel type. `HotelSearchService` gets it at once, because the user can open a hotel from the
   * keyword page without starting a search.
   */
  private setType(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    this.search.updateTravelType(isOnBusiness);
  }

  private async open(page: string): Promise<void> {
    this.search.updateTravelType(this.isOnBusiness());
    await this.router.push(page);
  }

  private touch(part: Touched): void {
    if (this.isSeeding) return;
    this.touched.add(part);
    this.chosen.all.next(new Set(this.chosen.all.value).add(part));
  }

  private touchAll(): void {
    parts.forEach(part => this.touched.add(part));
  }

  private seed(change: () => void): void {
    this.isSeeding = true;
    change();
    this.isSeeding = false;
  }

  /** Shows the new city and clears the search conditions, which belonged to the previous city. */
  private takeCity(city: HotelCityRecord | undefined): void {
    if (city?.code === this.selectedCity()?.code) return;
    this.touch('city');
    void this.search.clearLocation();
    void this.search.clearKeyWords();
    this.selectedCity.set(city);
  }

  /**
   * Fills the form with the user's last search, then with the travel approval of a link login. If the form
   * has no city after that, locates the user.
   */
  private async fill(): Promise<void> {
    const isSk = await firstValueFrom(this.auth.isSk$);
    if (isSk) this.setType(false);
    try {
      const user = await firstValueFrom(this.auth.loginUserInfo);
      const stored = await this.storage.getValue<HotelSearchContext>(storageKeyOf(user));
      if (stored) this.restore(stored, isSk);
      const external = isSk
        ? null
        : await firstValueFrom(this.linkLogin.getLinkLoginParams('Hotel'), { defaultValue: null });
      // If the user has changed the trip to private, the travel approval does not apply.
      const isPrivate = this.touched.has('type') && !this.isOnBusiness();
      if (external?.useExternalParams && !isPrivate) this.takeApproval(external);
      else if (!this.selectedCity()) {
        this.isLocating.set(true);
        this.located = this.locateQuietly()
          .catch((error: unknown) => this.logger.warn('locateQuietly', error))
          .finally(() => this.isLocating.set(false));
      }
    } catch (error) {
      this.logger.warn('fill', error);
    }
  }

  private restore(stored: HotelSearchContext, isSk: boolean): void {
    this.seed(() => {
      if (!isSk && !this.touched.has('type')) this.setType(!!stored.isOnBusiness);
      if (this.touched.has('city') || this.touched.has('conditions')) return;
      void this.search.selectCity(stored.city);
      if (!stored.searchParams) return;
      const [checkInDate, checkOutDate] = this.search.pickedDays;
      const { locationType } = stored;
      void this.search.updateContext({ ...this.search.searchContext, locationType });
      void this.search.updateSearchParams({ ...stored.searchParams, checkInDate, checkOutDate });
      // If the stored search was around the user's position, removes this position. The user may have moved
      // since then.
      void this.search.clearLocation();
      this.search.updateTravelType(this.isOnBusiness());
    });
  }

  private takeApproval({ selectedCity, pickedDays, fixesTravelType }: LinkLoginSearchParams): void {
    this.seed(() => {
      this.useExternalParams.set(true);
      this.isTypeFixed.set(fixesTravelType);
      if (!this.touched.has('type')) this.setType(true);
      if (!this.touched.has('days')) this.search.pickedDays = pickedDays;
      if (this.touched.has('city') || this.touched.has('conditions')) return;
      void this.search.selectCity(selectedCity);
      void this.search.updateSearchParams(undefined);
      this.search.updateTravelType(this.isOnBusiness());
    });
  }

  /** Fills in the city where the user is now, unless the user chooses a city first. */
  private async locateQuietly(): Promise<void> {
    const isPageActive = this.watchPage();
    const found = await this.locateUser(
      async () => (await this.location.mayAskWithoutTap()) && isPageActive() && !this.selectedCity(),
    );
    if (!found) return;
    const city = await this.cityNamed(found.city || fallbackCity);
    if (this.touched.has('city') || this.selectedCity()) return;
    if (!city) return void (isPageActive() && this.toast.showToast('城市定位失败，请手动选择'));
    this.seed(() => void this.search.selectCity(city));
    void this.search.clearLocation();
  }

  /** Returns undefined if `getAddress` has shown the user an error message. */
  private locateUser(mayRequestPermission = async () => true): Promise<HotelUserLocation | undefined> {
    return firstValueFrom(
      // Right after the start, the map script may still be loading, and it is needed to find the city.
      this.location.watchMapIsReady().pipe(
        timeout({ first: mapLimit, with: () => of(false) }),
        switchMap(() => mayRequestPermission()),
        switchMap(mayRequest =>
          mayRequest ? this.location.getAddress(true) : this.location.getAddressQuietly(),
        ),
        map((found): HotelUserLocation => ({ ...found })),
        catchError(() => of({})),
      ),
      { defaultValue: undefined },
    );
  }

  private cityNamed(name: string): Promise<HotelCityRecord | undefined> {
    return firstValueFrom(this.cities.getCityByName(name));
  }
}
