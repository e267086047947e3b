/*
 * Shows what will be refunded for an order and sends the request. The choice starts with all
 * refundable nights and is stored in HotelDetailService, which is how it reaches the refund editor
 * and comes back. Both pages provide their own HotelRefundService, so the kept choice is what
 * connects them, not that service. The list of rooms is derived from the choice and follows it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelDetailService } from '../hotel-detail.service';
import { HotelOrderRoomInfoComponent } from '../room-info/hotel-order-room-info.component';
import { chosenNightsOf, guestNameIn, isRoomChosen, refundableNightsOf } from './refund-choice';
import { HotelRefundService } from './hotel-refund.service';
import { RefundStayComponent } from './refund-stay.component';

/**
 * The refund page. It refunds all nights that can still be refunded, unless the user chooses fewer in the
 * refund editor.
 */
@Component({
  selector: 'app-hotel-refund',
  imports: [
    HotelOrderRoomInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    RefundStayComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './hotel-refund.page.html',
  styleUrl: './refund-pages.scss',
  providers: [HotelRefundService],
})
export class HotelRefundPage {
  private readonly refund = inject(HotelRefundService);
  private readonly orders = inject(HotelDetailService);
  private readonly router = inject(RouterService);

  protected readonly order = this.refund.order;
  protected readonly room = this.order?.hotel?.roomInfo;
  protected readonly guestNameIn = guestNameIn;
  protected readonly chosenNightsOf = chosenNightsOf;
  protected readonly isRoomShown = signal(false);
  /**
   * Without an order the set is empty, and the constructor then leaves the page.
   */
  protected readonly choice = signal(this.order ? refundableNightsOf(this.order) : new Set<string>());
  /**
   * Recomputed when the choice changes. The order is a plain field, so a change of it alone does
   * not trigger this.
   */
  protected readonly rooms = computed(
    () => this.order?.guests?.filter(guest => isRoomChosen(guest, this.choice())) ?? [],
  );
  /**
   * Missing details are dropped before joining, so a room without wifi information starts with its
   * window type and not with a separator. The room field has to be initialised before this one.
   */
  protected readonly roomLine = [
    this.room?.wifi,
    this.room?.windowType,
    this.room?.bedType,
    this.room?.breakfast,
  ]
    .filter(Boolean)
    .join(' | ');

  constructor() {
    this.refund.leaveIfNothingToRefund();
    // Replaces a choice kept from an earlier visit, so a newly created page starts with all
    // refundable nights. It has to be stored here because ionViewWillEnter reads it back, also on
    // the first entry.
    if (this.order) this.orders.keepRefund(this.order.id, this.choice());
  }

  /** Updates the chosen nights when the user comes back from the refund editor. */
  ionViewWillEnter(): void {
    // Ionic keeps this page alive below the editor, so the constructor does not run again on the
    // way back, but this hook does.
    if (this.order) this.choice.set(this.orders.refundOf(this.order.id));
  }

  protected goToEditor(): void {
    // Has to match the path of the editor in the routes of the order pages.
    void this.router.pushBeside('refund-editor');
  }

  protected applyRefund(): void {
    // Nothing needs storing first, unlike in the editor: this page changes its choice only by
    // reading the kept one.
    void this.refund.applyRefund(this.choice());
  }
}
