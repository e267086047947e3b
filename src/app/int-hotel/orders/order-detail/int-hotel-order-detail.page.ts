/*
 * Shows one order and starts what the user can do with it: book the hotel again, ask for a refund,
 * open a guest or see the hotel on a map. The order, its loading and the countdown live in a
 * service that the page provides for itself, so two open order pages don't share them. The page
 * passes Ionic's enter and leave hooks on to that service and reads the order back as a signal.
 * The pages it opens get their data through route parameters, the shared search service or
 * storage.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TelService } from '@app/core/common/tel.service';
import { intHotelMapInfoCacheKey } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { injectHotelRankCheck } from '@app/hotel/orders/hotel-rank-check';
import { hasAnyRoomActiveNight, roomStateOf } from '@app/hotel/orders/order-detail/order-rules';
import { OrderHotelComponent } from '@app/hotel/orders/order-hotel/order-hotel.component';
import { StayLineComponent } from '@app/hotel/orders/stay-line/stay-line.component';
import { OrderInvoiceInfoComponent } from '@app/invoice/order-invoice/order-invoice-info.component';
import { dayAndWord, nightsOf } from '@app/shared/format/dates/day-text';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { phoneToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { MealPipe } from '@app/shared/format/pipes/meal.pipe';
import { TimeTickPipe } from '@app/shared/format/pipes/time-tick.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { OrderContactComponent } from '@app/shared/ui/order-blocks/order-contact.component';
import { OrderHeadComponent } from '@app/shared/ui/order-blocks/order-head.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TravelTypeTagComponent } from '@app/shared/ui/order-blocks/travel-type-tag.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelCancellationComponent } from '../../shared/cancellation-terms/cancellation-label.component';
import { IntHotelPolicyComponent } from '../../shared/cancellation-terms/int-hotel-policy.component';
import { IntHotelSearchService } from '../../search/int-hotel-search.service';
import { IntHotelDatePickerService } from '../../search/int-hotel-date-picker.service';
import type { IntHotelOrder, IntHotelOrderGuest, IntHotelOrderHotel } from '../../order-records';
import { IntHotelOrderFeeDetailComponent } from './int-hotel-order-fee-detail.component';
import { IntHotelOrderRoomComponent } from './int-hotel-order-room.component';
import { IntHotelOrderDetailService } from './int-hotel-order-detail.service';
import { approvalOf, bookFeeOf, canBookAgain, nightsInRefundOf, roomDataOf } from './order-rules';

/** The detail page of an international hotel order, with its actions. */
@Component({
  selector: 'app-int-hotel-order-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DictValuePipe,
    FoldingSectionComponent,
    FormatDatePipe,
    IntHotelCancellationComponent,
    IntHotelOrderFeeDetailComponent,
    IntHotelOrderRoomComponent,
    IntHotelPolicyComponent,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    MealPipe,
    OrderContactComponent,
    OrderHeadComponent,
    OrderHotelComponent,
    OrderInvoiceInfoComponent,
    OrderRowComponent,
    PullRefreshComponent,
    SlideCoverComponent,
    StayLineComponent,
    ThrottleClickDirective,
    TimeTickPipe,
    TitleBarComponent,
    TravelTypeTagComponent,
  ],
  templateUrl: './int-hotel-order-detail.page.html',
  styles: `
    p {
      margin: 8px 0 0;
    }
    p:not(.mvr-hint, .mvr-note) {
      font-size: 14px;
    }
    p.room {
      margin-top: 20px;
      font-size: 15px;
      font-weight: 600;
    }
    // Wide enough for the time that is left, and leaves 取消订单 on one line.
    .pay {
      flex: 1.8;
    }
  `,
  providers: [IntHotelOrderDetailService],
})
export class IntHotelOrderDetailPage {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  protected readonly detail = inject(IntHotelOrderDetailService);
  private readonly search = inject(IntHotelSearchService);
  private readonly checkRank = injectHotelRankCheck('IntHotel');
  private readonly datePicker = inject(IntHotelDatePickerService);
  /**
   * The dates chosen last on this page, empty before the first choice. The picker gets them back
   * when the user books again, so the choice isn't lost.
   */
  private pickedDays: string[] = [];
  protected readonly tel = inject(TelService);
  /**
   * A template can reach only members of its class, so the imported rule functions are repeated
   * here as fields.
   */
  protected readonly bookFeeOf = bookFeeOf;
  protected readonly nightsOf = nightsOf;
  protected readonly canBookAgain = canBookAgain;
  protected readonly roomStateOf = roomStateOf;
  protected readonly hasAnyRoomActiveNight = hasAnyRoomActiveNight;

  private readonly today = injectToday(phoneToday);
  protected readonly order = this.detail.order;
  /**
   * True for members, and for civil servants who always travel for themselves. The page hides the travel type
   * from them, because all their trips are private.
   */
  protected readonly travelsForSelf = toSignal(inject(AuthService).isSk$);
  /**
   * One signal for both panels, so they can't be open together. Undefined means that neither is
   * open.
   */
  protected readonly panel = signal<'fees' | 'policy' | undefined>(undefined);
  /**
   * The exclamation mark only satisfies the type checker, since the order has no value until it is
   * loaded. A computed signal first runs when it is read, so read this one and the next only where
   * an order is present.
   */
  protected readonly awaited = computed(() => approvalOf(this.order()!));
  protected readonly nightsInRefund = computed(() => nightsInRefundOf(this.order()!));

  /**
   * Ionic keeps a page alive while another covers it, so the constructor doesn't run again on
   * return. These hooks run on every visit and tell the order state when the page comes and goes.
   */
  ionViewWillEnter(): void {
    this.detail.orderPage.willEnter();
  }

  ionViewDidEnter(): void {
    this.detail.orderPage.didEnter();
  }

  ionViewWillLeave(): void {
    this.detail.orderPage.willLeave();
  }

  protected dayOf(date: string): string {
    return dayAndWord(date, this.today());
  }

  /**
   * The set drops a name given twice and the filter drops missing ones: 'A' and 'A' give 'A',
   * undefined and 'B' give 'B', and two missing names give an empty text.
   */
  protected both(chinese?: string, english?: string): string {
    return [...new Set([chinese, english])].filter(Boolean).join(' ');
  }

  /**
   * Each guest is the Chinese name, or else the English one, followed by the department. Two
   * spaces separate the guests, because a single one already stands within each entry.
   */
  protected lineOf(guests: readonly IntHotelOrderGuest[]): string {
    return guests
      .map(guest => `${guest.name || NameUtils.getName(guest, true)} ${guest.belongedDeptName ?? ''}`)
      .join('  ');
  }

  /** Asks for new dates and opens the hotel, to book the same number of rooms and guests again. */
  protected async bookAgain(order: IntHotelOrder): Promise<void> {
    // The check comes before the date picker, so a user who fails it isn't asked for dates first.
    if (!(await this.checkRank())) return;
    const days = await this.datePicker.pick(this.pickedDays);
    // Without dates the method ends before it has changed the remembered days or the shared
    // search, so a cancelled choice leaves both as they were.
    if (!days) return;
    this.pickedDays = days;
    const [checkInDate, checkOutDate] = days;
    const { hotel, travelType } = order;
    // An empty nationality falls back to 'CN' as well as a missing one, which is why this isn't a
    // ?? operator.
    const nationality = order.nationality || 'CN';
    // An order without a travel type counts as not on business.
    const isOnBusiness = travelType === 'OnBusiness';
    // The route below carries only the hotel code. Rooms, guests, dates and nationality travel
    // through the search service, so both updates must come before the navigation.
    this.search.updateRoomCountForDetail(roomDataOf(order));
    this.search.updateContext({ checkInDate, checkOutDate, nationality, cityCode: '', isOnBusiness });
    await this.router.push('int-hotel-detail', { queryParams: { hotelId: hotel?.hotelCode } });
  }

  protected refund(): void {
    // Hands over the whole order as it is at the moment of the tap, so the refund page starts from
    // the same data that this page shows.
    void this.router.push('refund-selection', { queryParams: { order: this.order() } });
  }

  protected showGuest(guest: IntHotelOrderGuest): void {
    void this.router.push('int-hotel-guest-info', { queryParams: { guest } });
  }

  protected async showMap(hotel: IntHotelOrderHotel): Promise<void> {
    // The spread keeps the address and coordinates. The two names are added under the keys
    // hotelName and hotelNameCn, beside the order's own name and nameCn.
    const place = { ...hotel, hotelName: hotel.name, hotelNameCn: hotel.nameCn };
    // The route only says where the user came from, and the place itself goes through storage. The
    // save is awaited so that the place is there before the map opens.
    await this.storage.saveValue(intHotelMapInfoCacheKey, place);
    await this.router.push('map', { queryParams: { from: 'detail' } });
  }
}
