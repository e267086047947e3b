import { Injectable, inject, signal } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { hotelSearchParamsKey } from '@app/core/constants';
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

/**
 * How many ms after a change the search is written to the device storage. The search includes the chosen
 * hotel with all its rooms, so writing it takes a while. If that began right after a tap, the page would
 * react late.
 */
const saveDelay = 200;

/**
 * Holds the search conditions and the chosen hotel and room for all pages from the search form to the order.
 * `HotelOrderDetailPageModule` provides another instance: if the user books the hotel of an order again, the search
 * in 首页 stays as it was. An update is visible at once; its promise resolves when the search is stored on the
 * device.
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

  constructor() {
    onUserChange(() => {
      this.context = {};
      this.unsaved = undefined;
      this.city = undefined;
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

  /** Check-in and check-out date, never in the past. */
  get pickedDays(): readonly string[] {
    return change.currentStay(this.days());
  }

  set pickedDays(days: readonly string[]) {
    this.days.set(days);
  }

  /** The text of the search bar: a point of interest is shown like a keyword. */
  get keyWord(): string | undefined {
    const position = this.searchParams?.condition?.position;
    return this.context.locationType === 'Poi' && position ? position : this.searchParams?.keyWord;
  }

  watchSearchParams(): Observable<HotelSearchParams | undefined> {
    return this.sentParams.value$;
  }

  watchContext(): Observable<HotelSearchContext> {
    return this.sentContext.value$;
  }

  watchCurrentCity(): Observable<HotelCityRecord | undefined> {
    return this.sentCity.value$;
  }

  /** Emits when the displayed room prices have expired. */
  onPriceExpired(): Observable<void> {
    return this.priceExpired.asObservable();
  }

  emitPriceExpired(): void {
    this.priceExpired.next();
  }

  /**
   * Returns the given check-in and check-out date. If they are past, returns new dates instead and informs
   * the user.
   */
  readonly currentDays = injectCurrentDays();

  /**
   * Replaces past dates. Called when a page is shown again, which may have been open since the day before.
   */
  refreshDays(): void {
    const { checkInDate, checkOutDate } = this.searchParams ?? {};
    if (!checkInDate || !checkOutDate || checkInDate >= change.firstNight()) return;
    void this.updateCheckDates(checkInDate, checkOutDate);
  }

  updateSearchParams(params?: HotelSearchParams): Promise<void> {
    const searchParams = change.cleaned(change.withCurrentDates(params));
    this.context = { ...this.context, searchParams };
    this.sentParams.send(searchParams);
    return this.updateContext(this.context);
  }

  /**
   * Updates the search context. `context` must contain all fields, also the unchanged ones: subscribers and
   * the device storage get this parameter, not the merged record.
   */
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

  /** Clears the price range and the star levels, which belong to the same filter. */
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

  /**
   * Removes the keyword because the user chooses another condition, such as a place. Emits nothing: the
   * update with that condition emits both changes.
   */
  forgetKeyWord(): void {
    this.context = { ...this.context, searchParams: change.withoutKeyWord(this.searchParams) };
    this.forgetPoint();
  }

  /**
   * Searches around `place`, or without it in the whole city. If `place` is a point of interest, `point` has
   * its coordinates.
   */
  updateLocationParams(
    place?: change.HotelPlace,
    type?: HotelTipWordType,
    point?: change.HotelPlacePoint,
  ): Promise<void> {
    const params = change.withPlace(this.searchParams, place, type, point);
    this.context = { ...this.context, locationType: type, currentLocation: this.inactiveLocation() };
    return this.updateSearchParams(params);
  }

  /** Clears the search conditions that a change of the city resets: keyword, place, brands and stars. */
  async clearKeyWords(): Promise<void> {
    if (!this.searchParams) return;
    const params = change.withoutWords(this.searchParams);
    this.context = { ...this.context, locationType: undefined };
    await this.updateSearchParams({ ...params, condition: params.condition ?? {} });
  }

  /**
   * Called when the user clears the keyword field of the search form. This field shows the keyword, the place
   * and the brands, so all three are removed. The stars are removed, too, although the price field shows
   * them. A search around the user's position stays around this position.
   */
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

  /**
   * Ends the search around the user's position. Emits no search parameters, so the hotel list does not
   * reload.
   */
  clearLocation(): Promise<void> {
    this.context = {
      ...this.context,
      searchParams: change.withoutUserPosition(this.searchParams),
      currentLocation: this.inactiveLocation(),
    };
    return this.updateContext(this.context);
  }

  /** Sets whether the trip is business or private. Emits nothing, so the hotel list does not reload. */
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

  /**
   * Selects a hotel. With other `days` than those of the search, the hotel and the dates change in one update.
   * Otherwise the search parameters aren't emitted, so the hotel list does not reload.
   */
  setHotelId(hotelId: string, [checkIn, checkOut]: readonly string[] = []): Promise<void> {
    this.context = { ...this.context, hotelId };
    const { checkInDate, checkOutDate } = this.searchParams ?? {};
    const isSameStay = checkIn === checkInDate && checkOut === checkOutDate;
    return !checkOut || isSameStay
      ? this.updateContext(this.context)
      : this.updateCheckDates(checkIn, checkOut);
  }

  setHotelDetail(hotel: Hotel, member?: HotelMemberQueryParams): Promise<void> {
    return this.updateContext({ ...this.context, hotel, member });
  }

  selectRoomRatePlan(ratePlan: HotelRatePlan, room: HotelRoom): Promise<void> {
    return this.updateContext({ ...this.context, ratePlan, room });
  }

  /**
   * Called when the search is no longer around the user's position. Returns the position with `isManual`
   * false, which means that the app doesn't search around it. The position itself is kept, because the city
   * list still shows it.
   */
  private inactiveLocation(): HotelUserLocation | undefined {
    const { currentLocation } = this.context;
    return currentLocation && { ...currentLocation, isManual: false };
  }

  /**
   * Forgets the place type "Poi" when its point of interest is removed from the search. Otherwise the next
   * place would have this type.
   */
  private forgetPoint(): void {
    if (this.context.locationType === 'Poi') this.context = { ...this.context, locationType: undefined };
  }

  private async saveSoon(): Promise<void> {
    await new Promise(done => setTimeout(done, saveDelay));
    const { unsaved } = this;
    this.saving = this.unsaved = undefined;
    if (unsaved) await this.storage.saveValue(hotelSearchParamsKey, unsaved);
  }
}
