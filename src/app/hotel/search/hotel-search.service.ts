import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ResolveEnd, Router } from '@angular/router';
import { type Observable, Subject, distinctUntilChanged, filter } from 'rxjs';
import { hotelSearchParamsKey } from '@app/core/constants';
import { segmentsOf } from '@app/core/navigation/paths';
import { StorageService } from '@app/core/session/storage.service';
import { onUserChange, userReplay } from '@app/core/session/user-state';
import type { HotelCityRecord } from '@app/shared/resources/records';
import type { HotelSearchProtocolType, HotelSortType, HotelTipWordType } from '../hotel-constants';
import type {
  Hotel,
  HotelMemberQueryParams,
  HotelPriceCondition,
  HotelRatePlan,
  HotelRoom,
  HotelSearchContext,
  HotelSearchParams,
  HotelUserLocation,
} from '../records';
import { injectCurrentDays } from './page-return';
import * as change from './search-params';

/** A tap is answered first: to copy a hotel with all its rooms into the device's store takes several frames. */
const saveDelay = 200;

const tabOf = (url: string): string | undefined => segmentsOf(url)[1];

interface TabSearch {
  context: HotelSearchContext;
  city?: HotelCityRecord;
  days: readonly string[];
}

/**
 * The one search that all pages read and change, from the search form to the order. An update stands in the
 * context before the call returns; what it yields is the end of the write to the device's store.
 * A tab begins with the search of the one before it; from then on neither changes what the other shows.
 */
@Injectable({ providedIn: 'root' })
export class HotelSearchService {
  private readonly storage = inject(StorageService);
  private readonly sentParams = userReplay<HotelSearchParams | undefined>();
  private readonly sentContext = userReplay<HotelSearchContext>();
  private readonly sentCity = userReplay<HotelCityRecord | undefined>();
  private readonly priceExpired = new Subject<void>();
  private readonly days = signal<readonly string[]>([]);
  private context: HotelSearchContext = {};
  private unsaved?: HotelSearchContext;
  private saving?: Promise<void>;
  private city?: HotelCityRecord;
  private tab?: string;
  private readonly otherTabs = new Map<string | undefined, TabSearch>();

  constructor() {
    const router = inject(Router);
    this.tab = tabOf(router.url);
    router.events
      .pipe(
        // New pages read the search before the navigation has ended.
        filter(event => event instanceof ResolveEnd),
        takeUntilDestroyed(),
      )
      .subscribe(({ urlAfterRedirects }) => this.openTab(tabOf(urlAfterRedirects)));
    onUserChange(() => {
      this.context = {};
      this.unsaved = undefined;
      this.city = undefined;
      this.otherTabs.clear();
      this.days.set([]);
      void this.storage.remove(hotelSearchParamsKey);
    });
  }

  get searchContext(): HotelSearchContext {
    return this.context;
  }

  get searchParams(): HotelSearchParams | undefined {
    return this.context.searchParams;
  }

  get currentCity(): HotelCityRecord | undefined {
    return this.city;
  }

  /** Check-in and check-out, never in the past. */
  get pickedDays(): readonly string[] {
    return change.currentStay(this.days());
  }

  set pickedDays(days: readonly string[]) {
    this.days.set(days);
  }

  /** The text of a keyword field: a point of interest reads like a keyword. */
  get keyWord(): string | undefined {
    const position = this.searchParams?.condition?.position;
    return this.context.locationType === 'Poi' && position ? position : this.searchParams?.keyWord;
  }

  watchSearchParams(): Observable<HotelSearchParams | undefined> {
    return this.inThisTab(this.sentParams.value$);
  }

  watchContext(): Observable<HotelSearchContext> {
    return this.inThisTab(this.sentContext.value$);
  }

  watchCurrentCity(): Observable<HotelCityRecord | undefined> {
    return this.inThisTab(this.sentCity.value$);
  }

  /** The prices on show are out of date. */
  onPriceExpired(): Observable<void> {
    return this.priceExpired.asObservable();
  }

  emitPriceExpired(): void {
    this.priceExpired.next();
  }

  /** Days that can still be had. Who has chosen others is told. */
  readonly currentDays = injectCurrentDays();

  /** For a page that was left open over night and shows again. */
  refreshDays(): void {
    const { checkInDate, checkOutDate } = this.searchParams ?? {};
    if (!checkInDate || !checkOutDate || checkInDate >= change.firstNight()) return;
    void this.updateCheckDates(checkInDate, checkOutDate);
  }

  updateSearchParams(params?: HotelSearchParams): Promise<void> {
    const searchParams = change.cleaned(change.upToDate(params));
    this.context = { ...this.context, searchParams };
    this.sentParams.send(searchParams);
    return this.updateContext(this.context);
  }

  /** Listeners get the given record, so a page hands in the whole context. */
  updateContext(context: HotelSearchContext): Promise<void> {
    this.context = { ...this.context, ...context };
    this.sentContext.send(context);
    this.unsaved = context;
    return (this.saving ??= this.saveSoon());
  }

  updateCheckDates(checkIn: string, checkOut: string): Promise<void> {
    const days = this.currentDays([checkIn, checkOut]);
    this.pickedDays = days;
    return this.updateSearchParams(change.withDates(this.searchParams, ...days));
  }

  updateOrderBy(orderBy?: HotelSortType): Promise<void> {
    return this.updateSearchParams({ ...this.searchParams, orderBy });
  }

  updatePriceRange(ranges?: HotelPriceCondition[]): Promise<void> {
    return this.updateSearchParams(change.withPriceRanges(this.searchParams, ranges));
  }

  /** Stars go with the price. */
  clearPriceCondition(): Promise<void> {
    return this.updateSearchParams(change.withoutPrice(this.searchParams));
  }

  async updateProtocolType(searchProtocolType: HotelSearchProtocolType): Promise<void> {
    if (this.searchParams) await this.updateSearchParams({ ...this.searchParams, searchProtocolType });
  }

  updateBrands(brands?: string[]): Promise<void> {
    return this.updateSearchParams(change.withBrands(this.searchParams, brands, this.context.locationType));
  }

  updateKeyWord(keyWord?: string): Promise<void> {
    const params = change.withKeyWord(this.searchParams, keyWord);
    this.forgetPoint();
    return this.updateSearchParams(params);
  }

  /** For what takes the place of the keyword: the next change tells of both. */
  forgetKeyWord(): void {
    this.context = { ...this.context, searchParams: change.withoutKeyWord(this.searchParams) };
    this.forgetPoint();
  }

  /** Without a place the search is no longer bound to one, nor to the user's. The point is that of a "Poi". */
  updateLocationParams(
    place?: change.HotelPlace,
    type?: HotelTipWordType,
    point?: change.HotelPlacePoint,
  ): Promise<void> {
    const params = change.withPlace(this.searchParams, place, type, point);
    this.context = { ...this.context, locationType: type, currentLocation: this.otherLocation() };
    return this.updateSearchParams(params);
  }

  /** Takes away what belongs to one city: keyword, place, brands and stars. */
  async clearKeyWords(): Promise<void> {
    if (!this.searchParams) return;
    const params = change.withoutWords(this.searchParams);
    this.context = { ...this.context, locationType: undefined };
    await this.updateSearchParams({ ...params, condition: params.condition ?? {} });
  }

  /** The same on the user's wish; hotels around them stay around them. */
  async clearSearchCondition(): Promise<void> {
    if (!this.searchParams) return;
    const params = change.withoutWords(this.searchParams);
    const { currentLocation } = this.context;
    this.context = { ...this.context, locationType: undefined };
    await this.updateSearchParams(
      currentLocation?.isManual ? change.withUserPosition(params, currentLocation) : params,
    );
  }

  updateCurrentLocation(currentLocation: HotelUserLocation): Promise<void> {
    this.context = { ...this.context, currentLocation };
    if (!currentLocation.isManual) return this.clearLocation();
    this.context = { ...this.context, locationType: undefined };
    return this.updateSearchParams(change.withUserPosition(this.searchParams, currentLocation));
  }

  /** No new search begins: listeners of the params hear nothing. */
  clearLocation(): Promise<void> {
    this.context = {
      ...this.context,
      searchParams: change.withoutUserPosition(this.searchParams),
      currentLocation: this.otherLocation(),
    };
    return this.updateContext(this.context);
  }

  /** Decides who pays, also where no search follows; nobody is told, so no list is loaded again. */
  updateTravelType(isOnBusiness: boolean): void {
    const searchParams = change.withTravelType(this.searchParams, isOnBusiness);
    this.context = { ...this.context, isOnBusiness, searchParams };
  }

  async selectCity(city?: HotelCityRecord): Promise<void> {
    if (city?.code === this.city?.code) return;
    this.city = city;
    this.sentCity.send(city);
    this.context = { ...this.context, city };
    await this.updateContext(this.context);
  }

  /** With days, the hotel and its days change together. */
  setHotelId(hotelId: string, days?: readonly string[]): Promise<void> {
    this.context = { ...this.context, hotelId };
    return days?.length === 2 ? this.updateCheckDates(days[0], days[1]) : this.updateContext(this.context);
  }

  /** For a hotel of the search in view, and its days: the form may have got others since. */
  setFoundHotel(hotelId: string): Promise<void> {
    const { checkInDate, checkOutDate } = this.searchParams ?? {};
    return this.setHotelId(
      hotelId,
      checkInDate && checkOutDate ? [checkInDate, checkOutDate] : this.pickedDays,
    );
  }

  setHotelDetail(hotel: Hotel, member?: HotelMemberQueryParams): Promise<void> {
    return this.updateContext({ ...this.context, hotel, member });
  }

  selectRoomRatePlan(ratePlan: HotelRatePlan, room: HotelRoom): Promise<void> {
    return this.updateContext({ ...this.context, ratePlan, room });
  }

  /** Where the user is, but not where hotels are looked for. */
  private otherLocation(): HotelUserLocation | undefined {
    const { currentLocation } = this.context;
    return currentLocation && { ...currentLocation, isManual: false };
  }

  /** What is chosen next must not take the kind of a sight that is gone. */
  private forgetPoint(): void {
    if (this.context.locationType === 'Poi') this.context = { ...this.context, locationType: undefined };
  }

  private openTab(tab: string | undefined): void {
    if (tab === this.tab) return;
    this.otherTabs.set(this.tab, { context: this.context, city: this.city, days: this.days() });
    this.tab = tab;
    const own = this.otherTabs.get(tab);
    if (!own) return;
    this.context = own.context;
    this.city = own.city;
    this.days.set(own.days);
    // For pages that open now; those that were open know it.
    this.sentParams.send(own.context.searchParams);
    this.sentContext.send(own.context);
    this.sentCity.send(own.city);
  }

  /** What the listener's own tab tells. */
  private inThisTab<T>(value$: Observable<T>): Observable<T> {
    const { tab } = this;
    return value$.pipe(
      filter(() => this.tab === tab),
      distinctUntilChanged(),
    );
  }

  private async saveSoon(): Promise<void> {
    await new Promise(done => setTimeout(done, saveDelay));
    const { unsaved } = this;
    this.saving = this.unsaved = undefined;
    if (unsaved) await this.storage.saveValue(hotelSearchParamsKey, unsaved);
  }
}
