import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Params } from '@angular/router';
import { type Observable, Subject, catchError, map, of, switchMap } from 'rxjs';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { RouterService } from '@app/core/navigation/router.service';
import { FrontHotelSearchHttpService } from '../../front-hotel-search-http.service';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { Hotel, HotelMemberQueryParams } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { firstNight } from '../search-params';
import { type HotelRoomOffer, type HotelSupplierChoice, supplierGroupsOf } from './supplier-rooms';

type Answer = { hotel: Hotel; member: HotelMemberQueryParams } | { error: unknown };

@Injectable()
export class HotelRoomListService {
  private readonly http = inject(FrontHotelSearchHttpService);
  private readonly memberParams = inject(MeiTuanHotelQueryParamsService);
  private readonly search = inject(HotelSearchService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('HotelRoomListPage');
  private readonly queries = new Subject<boolean>();
  /**
   * The hotel with its rooms, or the error of the request. Undefined while the page shows a placeholder for
   * the rooms that are loading.
   */
  private readonly answer = signal<Answer | undefined>(undefined);
  hotelId = '';
  private cityCode = '';
  private isOnBusiness?: boolean;
  private isLoading = false;
  private wasBookingFormOpen = false;
  private bookingFormTimer?: ReturnType<typeof setTimeout>;

  readonly pickedDays = signal<readonly string[]>([]);
  private readonly loadedHotel = signal<Hotel | undefined>(undefined);
  /**
   * The displayed hotel. If the rooms for new dates fail to load, it stays on screen without its rooms, so that the
   * user can change the dates again.
   */
  readonly hotel = computed((): Hotel | undefined => {
    const answer = this.answer();
    if (!answer) return undefined;
    const hotel = this.loadedHotel();
    return hotel && 'error' in answer ? { ...hotel, rooms: [] } : hotel;
  });
  readonly failure = computed(() => {
    const answer = this.answer();
    return answer && 'error' in answer ? answer : undefined;
  });
  readonly suppliers = computed(() => supplierGroupsOf(this.hotel()?.rooms));
  /** The selected supplier tab. When the rooms are loaded again, the initial tab is selected. */
  readonly supplierType = linkedSignal(() => this.suppliers().first);
  readonly supplierInfo = computed((): HotelSupplierChoice => ({
    type: this.supplierType(),
    roomList: this.suppliers().groups.get(this.supplierType()),
  }));

  constructor() {
    this.queries
      .pipe(
        // A new request cancels the previous one, whose rooms may be for other dates.
        switchMap(isCovered =>
          isCovered ? this.loading.cover('查询中...', this.loadRooms(), backAllowed) : this.loadRooms(),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(answer => {
        this.isLoading = false;
        if ('hotel' in answer) {
          void this.search.setHotelDetail(answer.hotel, answer.member);
          this.loadedHotel.set(answer.hotel);
        }
        this.answer.set(answer);
      });
    this.search
      .onPriceExpired()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.startQuery(false));
  }

  /** `params` contains a hotel only if the user books the hotel of an old order again. */
  open(params: Params): void {
    if (params['hotelCode']) this.setupFromDetailPage(params);
    else this.setupFromHotelList();
    if (this.hotelId) this.startQuery();
  }

  startQuery(showSkeleton = true): void {
    this.clearBookingFormTimer();
    this.takeCurrentDays();
    this.isLoading = true;
    // Whether the old rooms stay on the screen, below a loading overlay. Otherwise the page shows a
    // placeholder until the new rooms have loaded.
    const isCovered = !showSkeleton && !!this.hotel();
    if (!isCovered) this.answer.set(undefined);
    this.queries.next(isCovered);
  }

  /** Called when the page is shown again. By then, the check-in date may be past. */
  refreshDays(): void {
    if (this.pickedDays()[0] < firstNight()) this.startQuery();
  }

  onPickDateComplete(days: readonly string[]): void {
    if (days.length < 2) return;
    this.pickedDays.set(days);
    void this.search.setHotelId(this.hotelId, days);
    this.startQuery();
  }

  /** Only the first tap counts: taps on two rate plans at once would open two booking forms. */
  onPlaceOrder(offer: HotelRoomOffer): void {
    const answer = this.answer();
    if (this.bookingFormTimer || this.isLoading || !answer || !('hotel' in answer)) return;
    this.restoreSearch(answer);
    void this.search.selectRoomRatePlan(offer.ratePlan, offer.room);
    this.bookingFormTimer = setTimeout(() => {
      this.wasBookingFormOpen = true;
      void this.router.push('fill-order').finally(() => this.clearBookingFormTimer());
    }, 500);
  }

  /** The user may have switched between 因公 and 因私 in the booking form. */
  willEnter(): void {
    if (this.wasBookingFormOpen) this.isOnBusiness = this.search.searchContext.isOnBusiness;
    this.wasBookingFormOpen = false;
  }

  /**
   * The booking form opens half a second after the tap on a room. This method prevents that if the user does
   * something else in the meantime, such as opening the calendar.
   */
  clearBookingFormTimer(): void {
    clearTimeout(this.bookingFormTimer);
    this.bookingFormTimer = undefined;
  }

  private setupFromHotelList(): void {
    const { hotelId = '', city, searchParams, isOnBusiness } = this.search.searchContext;
    const { checkInDate, checkOutDate } = searchParams ?? {};
    this.hotelId = hotelId;
    this.cityCode = city?.code ?? '';
    this.isOnBusiness = isOnBusiness;
    this.pickedDays.set(checkInDate && checkOutDate ? [checkInDate, checkOutDate] : []);
  }

  private setupFromDetailPage({ hotelCode, dateRange, cityCode = '', isOnBusiness }: Params): void {
    this.hotelId = hotelCode;
    this.cityCode = cityCode;
    this.pickedDays.set(
      String(dateRange ?? '')
        .split(',')
        .filter(Boolean),
    );
    if (isOnBusiness !== undefined) this.isOnBusiness = isTrue(isOnBusiness);
    this.writeSearch();
  }

  private takeCurrentDays(): void {
    const days = this.pickedDays();
    if (!days.length) return;
    const [checkIn, checkOut] = this.search.currentDays(days);
    if (checkIn === days[0] && checkOut === days[1]) return;
    this.pickedDays.set([checkIn, checkOut]);
    // Changes the dates of the search, too, because the previous page, the hotel list, shows them.
    void this.search.updateCheckDates(checkIn, checkOut);
  }

  private writeSearch(): void {
    if (this.isOnBusiness !== undefined) this.search.updateTravelType(this.isOnBusiness);
    void this.search.setHotelId(this.hotelId, this.pickedDays());
  }

  /**
   * Writes the hotel, the dates and the travel type of this page to the search, where the booking form reads
   * them. Another page may have replaced them since this page opened.
   */
  private restoreSearch({ hotel, member }: Extract<Answer, { hotel: Hotel }>): void {
    const { hotelId, hotel: known, isOnBusiness, searchParams } = this.search.searchContext;
    const [checkIn, checkOut] = this.pickedDays();
    const { checkInDate, checkOutDate } = searchParams ?? {};
    const isSame =
      hotelId === this.hotelId &&
      isOnBusiness === this.isOnBusiness &&
      checkInDate === checkIn &&
      checkOutDate === checkOut;
    if (!isSame) this.writeSearch();
    if (known !== hotel) void this.search.setHotelDetail(hotel, member);
  }

  private loadRooms(): Observable<Answer> {
    const [checkInDate, checkOutDate] = this.pickedDays();
    const { hotelId, cityCode } = this;
    return this.memberParams.getMtMemberQueryParams().pipe(
      switchMap(member =>
        this.http.searchHotelDetail({ ...member, checkInDate, checkOutDate, hotelId, cityCode }).pipe(
          map((hotel: Hotel | null) => {
            if (!hotel) throw new AppError(ErrorType.business, ErrorCode.empty, '无房型信息');
            return { hotel, member };
          }),
        ),
      ),
      catchError((error: unknown) => {
        this.logger.warn('searchHotelDetail', error);
        return of({ error });
      }),
    );
  }
}
