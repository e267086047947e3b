/*
 * Edits which nights of an order are to be refunded. The page works on its own signal, which
 * starts with the choice that HotelDetailService keeps for the order, and each tap replaces the
 * signal's value with the result of a toggle function. Nothing is written back until applyRefund,
 * which stores the choice and then sends it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { HotelOrderDay, HotelOrderGuest } from '../../order-records';
import { HotelDetailService } from '../hotel-detail.service';
import { HotelRefundService } from '../refund/hotel-refund.service';
import {
  type RefundChoice,
  enabledNightsOf,
  guestNameIn,
  isRoomChosen,
  nightKey,
  toggleNight,
  toggleRoom,
} from '../refund/refund-choice';
import { RefundStayComponent } from '../refund/refund-stay.component';

/** Chooses the nights and rooms to refund. Going back without "下一步" discards the changes. */
@Component({
  selector: 'app-hotel-refund-editor',
  imports: [
    FormatDatePipe,
    IonButton,
    IonContent,
    IonFooter,
    RefundStayComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './hotel-refund-editor.page.html',
  styleUrl: '../refund/refund-pages.scss',
  providers: [HotelRefundService],
})
export class HotelRefundEditorPage {
  private readonly refund = inject(HotelRefundService);
  private readonly orders = inject(HotelDetailService);

  protected readonly order = this.refund.order;
  /**
   * Built once when the page is created, so it doesn't follow later changes of the order. Rooms
   * without an enabled night are left out, and without an order the list is empty.
   */
  protected readonly rooms = (this.order?.guests ?? [])
    .map(guest => ({ guest, nights: enabledNightsOf(guest) }))
    .filter(({ nights }) => nights.length);
  /**
   * The refund page stores a choice for the order in its constructor, and this picks it up.
   */
  protected readonly choice = signal<RefundChoice>(this.orders.refundOf(this.order?.id ?? ''));
  protected readonly guestNameIn = guestNameIn;
  protected readonly isRoomChosen = isRoomChosen;
  protected readonly nightKey = nightKey;

  constructor() {
    // The field initialisers have run by now, so the service and its order are available.
    this.refund.leaveIfNothingToRefund();
  }

  protected chooseRoom(guest: HotelOrderGuest): void {
    this.choice.update(choice => toggleRoom(choice, guest));
  }

  protected chooseNight(guest: HotelOrderGuest, night: HotelOrderDay): void {
    // For an unconfirmed night in a fully chosen room, toggleNight returns the same set. The
    // signal then sees no change and the view stays as it is.
    this.choice.update(choice => toggleNight(choice, guest, night));
  }

  protected applyRefund(): void {
    // Stored before the request starts, because the refund page reads the kept choice when it is
    // entered again. It then shows the nights that were sent from here.
    if (this.order) this.orders.keepRefund(this.order.id, this.choice());
    // An empty choice sends no request: the service asks for a date with a toast instead.
    void this.refund.applyRefund(this.choice());
  }
}
