/*
 * Connects the template of the order detail page to its two services: `detail` loads the order and
 * runs its actions, `links` leads to other places such as the map or a new booking. Nearly all
 * values here are computed signals over `detail.order`, so a reload updates them together. Several
 * of them assume a loaded order and may be read only after the template has checked for one. The
 * Ionic page events are passed on to `detail.orderPage`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { OrderInvoiceInfoComponent } from '@app/invoice/order-invoice/order-invoice-info.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { dayAndWord, nightsOf } from '@app/shared/format/dates/day-text';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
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
import { feeOf } from '../fee-info/fee-lines';
import { HotelOrderFeeInfoComponent } from '../fee-info/hotel-order-fee-info.component';
import { OrderHotelComponent } from '../order-hotel/order-hotel.component';
import { HotelOrderRoomInfoComponent } from '../room-info/hotel-order-room-info.component';
import { StayLineComponent } from '../stay-line/stay-line.component';
import { HotelOrderDetailService } from './hotel-order-detail.service';
import { HotelOrderLinksService } from './hotel-order-links.service';
import { OrderRoomsComponent } from './order-rooms.component';
import { awaitedOf, hasAnyRoomActiveNight, isUnpaid, overrunLinesOf } from './order-rules';

/** The detail page of a hotel order, with its actions. */
@Component({
  selector: 'app-hotel-order-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DictValuePipe,
    FoldingSectionComponent,
    HotelOrderFeeInfoComponent,
    HotelOrderRoomInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    OrderContactComponent,
    OrderHeadComponent,
    OrderHotelComponent,
    OrderInvoiceInfoComponent,
    OrderRoomsComponent,
    OrderRowComponent,
    PullRefreshComponent,
    SlideCoverComponent,
    StayLineComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeTagComponent,
  ],
  templateUrl: './hotel-order-detail.page.html',
  styleUrl: './hotel-order-detail.page.scss',
  providers: [HotelOrderDetailService],
})
export class HotelOrderDetailPage {
  protected readonly detail = inject(HotelOrderDetailService);
  protected readonly links = inject(HotelOrderLinksService);
  private readonly router = inject(RouterService);
  /**
   * This field and `feeOf` make imported functions available to the template.
   */
  protected readonly hasAnyRoomActiveNight = hasAnyRoomActiveNight;
  protected readonly feeOf = feeOf;

  private readonly today = injectToday();
  protected readonly order = this.detail.order;
  /**
   * True for members, and for civil servants who always travel for themselves. The page hides the travel type
   * from them, because all their trips are private.
   */
  protected readonly travelsForSelf = toSignal(inject(AuthService).isSk$);
  /**
   * One signal for both panels, so they can't be chosen at the same time; undefined means neither.
   */
  protected readonly panel = signal<'fees' | 'room' | undefined>(undefined);
  /**
   * Several numbers may come in one string, separated by slashes: "123/456" gives two entries.
   * Without a number the list is empty.
   */
  protected readonly telList = computed(() => this.order()?.hotel?.contactTel?.split('/') ?? []);
  protected readonly overrunInfo = computed(() => overrunLinesOf(this.order()!));
  /**
   * Inside the arrow function, `isUnpaid` is the imported rule, not this field, which would need
   * `this`.
   */
  protected readonly isUnpaid = computed(() => isUnpaid(this.order()!));
  protected readonly awaited = computed(() => awaitedOf(this.order()!));
  /**
   * `flags` has no value until the order is loaded, so the footer stays hidden at first.
   * Afterwards a single allowed action is enough to show it.
   */
  protected readonly isShowFooter = computed(() => Object.values(this.detail.flags() ?? {}).some(Boolean));
  /**
   * Throws if it is read before the order is there, because `textOf` needs its dates. Since it
   * also reads `today`, the day texts are worked out again when that signal changes.
   */
  protected readonly stay = computed(() => {
    const order = this.order()!;
    const textOf = (date: string) => dayAndWord(date, this.today());
    return {
      from: textOf(order.checkInDate),
      to: textOf(order.checkOutDate),
      nights: `${nightsOf(order)}晚`,
    };
  });
  /**
   * Leaves out missing details, so no separator is left over: a bed type and a window type without
   * breakfast give "bed | window". Without an order or a room the line is empty.
   */
  protected readonly roomLine = computed(() => {
    const { bedType, breakfast, windowType } = this.order()?.hotel?.roomInfo ?? {};
    return [bedType, breakfast, windowType].filter(Boolean).join(' | ');
  });
  /**
   * Picks out the three fields for the invoice block. The computed signal returns the same object
   * until the order changes, whereas an object built in the template's own method call would be
   * new each time.
   */
  protected readonly invoiced = computed(() => {
    const { id, status, invoice } = this.order()!;
    return { id, status, invoice };
  });

  /**
   * Ionic calls these three hooks on the page component only. `orderPage` is a plain object, so it
   * learns of them just through these calls; dropping one would leave it unaware that the page was
   * entered or left.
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

  /**
   * Passes no order along. The refund page can find it in `HotelDetailService`, where each
   * successful load has stored it.
   */
  protected refund(): void {
    void this.router.push('refund');
  }
}
