import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, filter } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { onUserChange, userReplay } from '@app/core/session/user-state';
import type { IntHotelCity, IntHotelRoomData, IntHotelSearchRequest } from '../records';

/**
 * The search conditions for international hotels, shared by all pages from the search form to the order. A
 * reload of the app clears them.
 */
@Injectable({ providedIn: 'root' })
export class IntHotelSearchService {
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly context = userReplay<IntHotelSearchRequest>();
  private readonly roomCounts = userReplay<IntHotelRoomData | undefined>();
  private readonly detailRoomCounts = userReplay<IntHotelRoomData | undefined>();
  private readonly city = userReplay<IntHotelCity | undefined>();
  private readonly priceExpired = new Subject<void>();
  private readonly searchDates = new Subject<readonly string[]>();

  searchContext?: IntHotelSearchRequest;
  /**
   * The numbers of rooms and guests that the user chose last, in the search form or on the page of a hotel.
   */
  curRoomData?: IntHotelRoomData;

  constructor() {
    onUserChange(() => {
      this.searchContext = undefined;
      this.curRoomData = undefined;
    });
  }

  getContext(): Observable<IntHotelSearchRequest> {
    return this.context.value$;
  }

  updateContext(context: IntHotelSearchRequest): void {
    this.searchContext = context;
    this.context.send(context);
  }

  /** Called when the dates of the hotel list change. `getContext` doesn't emit them. */
  updateSearchDate([checkInDate, checkOutDate]: readonly string[]): void {
    if (this.searchContext) Object.assign(this.searchContext, { checkInDate, checkOutDate });
    this.searchDates.next([checkInDate, checkOutDate]);
  }

  /** Emits check-in and check-out when they change in the hotel list. */
  watchSearchDate(): Observable<readonly string[]> {
    return this.searchDates.asObservable();
  }

  /** Emits the numbers of rooms and guests chosen in the search form. */
  getRoomCountCondition(): Observable<IntHotelRoomData | undefined> {
    return this.roomCounts.value$;
  }

  updateRoomCountCondition(counts?: IntHotelRoomData): void {
    this.curRoomData = counts;
    this.roomCounts.send(counts);
    this.updateRoomCountForDetail(counts);
  }

  /** Emits the numbers of rooms and guests chosen in the search form or on the page of a hotel. */
  getRoomCountForDetail(): Observable<IntHotelRoomData | undefined> {
    return this.detailRoomCounts.value$;
  }

  /**
   * Emits the numbers of rooms and guests that the user chooses on the page that calls this method, or on its
   * child pages. Choices in other tabs of the tab bar are left out. Call this method when the page opens.
   */
  getRoomCountsHere(): Observable<IntHotelRoomData | undefined> {
    const pageUrl = this.router.getCurrentUrl();
    return this.getRoomCountForDetail().pipe(filter(() => this.router.getCurrentUrl().startsWith(pageUrl)));
  }

  updateRoomCountForDetail(counts?: IntHotelRoomData): void {
    this.curRoomData = counts;
    this.detailRoomCounts.send(counts);
  }

  getCity(): Observable<IntHotelCity | undefined> {
    return this.city.value$;
  }

  updateCity(city?: IntHotelCity): void {
    this.city.send(city);
  }

  clearCondition(): void {
    this.updateCity();
    this.updateRoomCountCondition();
  }

  /** Returns whether the search form is complete. If not, shows all missing fields in one message. */
  checkIntInputComplete(request: IntHotelSearchRequest): boolean {
    const missing = [
      !request.cityCode && '请选择城市',
      !request.checkInDate && '请选择入住日期',
      !request.checkOutDate && '请选择离店日期',
      !request.nationality && '请选择入住人国籍',
      !request.filter?.personCount && '请选择间数及每间入住人数',
    ].filter(Boolean);
    if (!missing.length) return true;
    void this.toast.showToast(missing.map(line => `${line}\n`).join(''));
    return false;
  }

  /** Emits when the displayed room prices have expired. A page that opens later gets nothing. */
  onPriceExpired(): Observable<void> {
    return this.priceExpired.asObservable();
  }

  emitPriceExpired(): void {
    this.priceExpired.next();
  }
}
