/*
 * Shows one hotel with its rooms and hands a chosen rate plan to the booking form. New dates, new
 * guest numbers and expired prices all lead to `query`, which clears the old answer and signals
 * `queries`. The subscription in the constructor then loads the hotel and fills `detail` and
 * `answer`, from which the rooms or the failure are computed. Pages opened from here get their
 * data through storage or a shared service, so it is written before the navigation.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { Subject, catchError, map, of, switchMap } from 'rxjs';
import { PreviewService } from '@app/core/common/preview.service';
import { intHotelMapInfoCacheKey } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { injectCurrentDays, onPageReturn } from '@app/hotel/search/page-return';
import { HotelAlbumHeadComponent } from '@app/hotel/search/photos/album-head/hotel-album-head.component';
import { HotelRoomLoadingComponent } from '@app/hotel/search/room-list/room-loading/hotel-room-loading.component';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { phoneTimeOf, phoneToday } from '@app/shared/format/dates/timestamp-of';
import { CopyToClipboardDirective } from '@app/shared/format/directives/copy-to-clipboard.directive';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import {
  INT_HOTEL_DETAIL_KEY,
  INT_HOTEL_ORDER_DATA_KEY,
  IntHotelFilterOptions,
} from '@app/shared/format/hotel/int-hotel-filter-options';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelPolicyComponent } from '../../shared/cancellation-terms/int-hotel-policy.component';
import { DiamondComponent } from '../../shared/diamond/diamond.component';
import { IntDiamondPolicyComponent } from '../../shared/diamond/int-diamond-policy.component';
import { IntHotelSearchHttpService } from '../../int-hotel-search-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntHotelDatePickerService } from '../int-hotel-date-picker.service';
import { PriceTimer } from '../price-timer';
import type {
  IntHotelCancellationPolicy,
  IntHotelDetail,
  IntHotelPlaceOrderData,
  IntHotelRatePlan,
  IntHotelRoomData,
  IntHotelSearchRequest,
} from '../../records';
import { IntHotelRoomComponent } from '../room/int-hotel-room.component';
import { guestsText } from '../rooms-and-guests/room-counts';

/**
 * The response to the request for a hotel and its rooms, or the error. `detail` is null if the gateway
 * doesn't know the hotel.
 */
type Answer = { detail: IntHotelDetail | null } | { error: unknown };

/**
 * The page of an international hotel with its rooms. A change of the dates or guests loads the rooms again.
 */
@Component({
  selector: 'app-int-hotel-detail',
  imports: [
    CopyToClipboardDirective,
    DiamondComponent,
    ErrorStatusComponent,
    FormatDatePipe,
    FormatDayPipe,
    HotelAlbumHeadComponent,
    HotelDaysPipe,
    HotelRoomLoadingComponent,
    IntDiamondPolicyComponent,
    IntHotelPolicyComponent,
    IntHotelRoomComponent,
    IonContent,
    IonIcon,
    PullRefreshComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './int-hotel-detail.page.html',
  styleUrl: './int-hotel-detail.page.scss',
})
export class IntHotelDetailPage {
  private readonly http = inject(IntHotelSearchHttpService);
  private readonly search = inject(IntHotelSearchService);
  private readonly datePicker = inject(IntHotelDatePickerService);
  private readonly currentDays = injectCurrentDays(phoneTimeOf);
  private readonly alert = inject(AlertService);
  private readonly preview = inject(PreviewService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  /**
   * A snapshot, so `hotelId` and `fromPage` stay the same for the life of this page object.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  private readonly queries = new Subject<void>();
  /**
   * Runs only while the page is in view: `ionViewDidEnter` starts it and `ionViewWillLeave` stops
   * it, so that its alert doesn't appear over another page.
   */
  private readonly timer = new PriceTimer(() => this.showPriceChange());
  private readonly steps = new OneAtATime();

  protected readonly today = injectToday(phoneToday);
  /**
   * A shallow copy, so that fields set later on the shared search context don't change this page.
   * Undefined if there is no search context. Then `query` and `onPlaceOrder` do nothing.
   */
  protected readonly context = signal<IntHotelSearchRequest | undefined>(
    this.search.searchContext && { ...this.search.searchContext },
  );
  protected readonly roomData = signal<IntHotelRoomData>(IntHotelFilterOptions.getDefaultRoomData());
  /** The response with the rooms. Undefined while the rooms for these dates and guests are loading. */
  private readonly answer = signal<Answer | undefined>(undefined);
  /** The displayed hotel, which stays on screen while its rooms are reloaded. */
  protected readonly detail = signal<IntHotelDetail | undefined>(undefined);
  /**
   * Undefined while loading and after an error, but an empty array if the gateway doesn't know the
   * hotel or returns no rooms. `onPlaceOrder` relies on this difference.
   */
  protected readonly rooms = computed(() => {
    const answer = this.answer();
    return answer && 'detail' in answer ? (answer.detail?.rooms ?? []) : undefined;
  });
  /**
   * While the rooms are loading, this and `rooms` are both undefined.
   */
  protected readonly failure = computed(() => {
    const answer = this.answer();
    return answer && 'error' in answer ? failureOf(answer.error) : undefined;
  });
  protected readonly isShowMore = signal(false);
  /**
   * `slice` with an undefined end returns everything. Of 12 rooms, 5 are shown until `isShowMore`
   * is true, then all 12.
   */
  protected readonly shownRooms = computed(
    () => this.rooms()?.slice(0, this.isShowMore() ? undefined : 5) ?? [],
  );
  protected readonly isLevelOpen = signal(false);
  protected readonly policies = signal<readonly IntHotelCancellationPolicy[] | undefined>(undefined);
  /**
   * Templates can reach only members of the component, not globals, so `Number` is offered as a
   * field.
   */
  protected readonly Number = Number;
  protected readonly guestsText = guestsText;

  constructor() {
    addIcons({ informationCircleOutline });
    // Must be subscribed before the code below, which may call `query` at once: a plain `Subject`
    // drops values that nobody listens to.
    this.queries
      .pipe(
        // A new request cancels the previous one, whose rooms may be for other dates or guests.
        switchMap(() => this.loadDetail()),
        takeUntilDestroyed(),
      )
      .subscribe(answer => {
        // After an error or for an unknown hotel, `detail` keeps the hotel loaded before, while
        // `answer` takes every response.
        if ('detail' in answer && answer.detail) this.detail.set(answer.detail);
        this.answer.set(answer);
      });
    // Reloads the rooms when the user changes the numbers of rooms and guests. If the user has chosen these
    // numbers before, `getRoomCountsHere` emits them at once. If not, the first request starts below.
    let hasQueried = false;
    this.search
      .getRoomCountsHere()
      .pipe(takeUntilDestroyed())
      .subscribe(counts => {
        // Without counts the current room data stays, but the rooms are still requested.
        if (counts) this.roomData.set(counts);
        hasQueried = true;
        this.query();
      });
    // True here only if the subscription above has emitted synchronously. Without this check, the
    // hotel would be requested twice on opening.
    if (!hasQueried) this.query();
    this.search
      .onPriceExpired()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.query());
    // Queries again only if the check-in date lies before `night`. Without a context, `night` is
    // compared with itself, so nothing happens.
    onPageReturn(night => {
      if ((this.context()?.checkInDate ?? night) < night) this.query();
    }, phoneTimeOf);
  }

  ionViewDidEnter(): void {
    if (this.context()) this.timer.start();
    // After a reload of the app the hotel is unknown, so the page goes back to the list or the order that
    // opened it.
    else void this.router.back(true);
  }

  ionViewWillLeave(): void {
    this.timer.stop();
  }

  protected query(): void {
    const context = this.context();
    if (!context) return;
    // The days may have passed since they were chosen. The result is stored in the context, so
    // that the page shows the same dates that it requests.
    const [checkInDate, checkOutDate] = this.currentDays([context.checkInDate, context.checkOutDate]);
    this.context.set({ ...context, checkInDate, checkOutDate });
    this.policies.set(undefined);
    this.answer.set(undefined);
    // Has to come last: `switchMap` calls `loadDetail` synchronously, which reads the dates from
    // the context set above.
    this.queries.next();
  }

  protected async pickDays(): Promise<void> {
    const { checkInDate = '', checkOutDate = '' } = this.context() ?? {};
    const days = await this.datePicker.pick([checkInDate, checkOutDate], 0, true);
    if (!days) return;
    this.context.update(context => context && { ...context, checkInDate: days[0], checkOutDate: days[1] });
    this.query();
  }

  protected open(page: string): void {
    void this.router.push(page);
  }

  protected pickRooms(): void {
    // Has to be set before the navigation. Changed numbers come back through the subscription to
    // `getRoomCountsHere`, which starts a new query.
    this.search.curRoomData = this.roomData();
    this.open('int-hotel-room');
  }

  protected showPhotos(): void {
    this.preview.photolist = this.detail()?.pictureUrls ?? [];
    this.open('photo-list');
  }

  protected showPhoto(index: number): void {
    this.preview.photolist = this.detail()?.pictureUrls ?? [];
    if (!this.preview.photolist.length) return;
    // `selectIndex` counts from 1, so index 0 becomes 1.
    this.preview.selectIndex = index + 1;
    this.open('photo-preview');
  }

  protected async showFacilities(): Promise<void> {
    // Waits for the write, because the facility page reads this entry as soon as it is entered.
    await this.storage.saveValue(INT_HOTEL_DETAIL_KEY, this.detail());
    this.open('int-hotel-facility');
  }

  protected async showMap(): Promise<void> {
    // If the map opened this page, going back returns to it instead of putting a second map on the
    // stack.
    if (this.params['fromPage'] === 'map') return void this.router.back();
    const detail = this.detail();
    // Takes the rooms from `detail`, not from `rooms`, so a price is available even during a
    // reload. Prices of "300" and "250" give "250". No rooms give "0", since `Math.min` without
    // arguments would return `Infinity`.
    const prices = (detail?.rooms ?? []).map(({ lowestPrice }) => Number(lowestPrice));
    // The list stores its `IntHotelBrief` under the same key, so `pictureUrl` and `minPrice` are
    // added here under the names used there.
    await this.storage.saveValue(intHotelMapInfoCacheKey, {
      ...detail,
      pictureUrl: detail?.pictureUrls?.[0] ?? '',
      minPrice: String(prices.length ? Math.min(...prices) : 0),
    });
    await this.router.push('map', { queryParams: { from: 'detail' } });
  }

  /** Only the first tap counts: taps on two rate plans at once would open two booking forms. */
  protected async onPlaceOrder({
    ratePlan,
    roomId,
  }: {
    ratePlan: IntHotelRatePlan;
    roomId: string;
  }): Promise<void> {
    const [detail, context] = [this.detail(), this.context()];
    // `detail` stays on screen during a reload or after a failed one. The check of `rooms`
    // prevents an order for a rate plan of outdated rooms.
    if (!this.rooms() || !detail || !context) return;
    const data: IntHotelPlaceOrderData = { detail, ratePlan, context, roomData: this.roomData(), roomId };
    await this.steps.run(async () => {
      // The data must be stored before the booking form opens.
      await this.storage.saveValue(INT_HOTEL_ORDER_DATA_KEY, data);
      await this.router.push('fill-order');
    });
  }

  /**
   * Turns a failure into an `Answer` inside the inner observable. An error that reached `queries`
   * would end that stream, and later changes of dates or guests would load nothing. The context
   * can't be undefined here, because `query` returns early without one.
   */
  private loadDetail() {
    const { checkInDate, checkOutDate, nationality } = this.context()!;
    const { roomCount, adultCount, childCount, childAges } = this.roomData();
    const occupancy = { adultCount, childCount, childAgeDetails: childAges };
    const hotelId: string = this.params['hotelId'];
    return this.http
      .getHotelDetail({ checkInDate, checkOutDate, hotelId, nationality, roomCount, occupancy })
      .pipe(
        map((detail): Answer => ({ detail })),
        catchError((error: unknown) => of<Answer>({ error })),
      );
  }

  private showPriceChange(): void {
    void this.alert.showAlertWithSingleButton({
      message: '房型价格有变，将为您重新查询',
      backdropDismiss: false,
      // The backdrop doesn't close the alert, so the user has to confirm. Only then does the timer
      // start again, together with the request for new prices.
      okCallback: () => {
        this.timer.start();
        this.query();
      },
    });
  }
}
