/*
 * Lets the user tick single nights of single rooms. The ticks start with the nights passed from
 * the page before, change through `toggle`, and go on to the confirmation page as query
 * parameters. The list takes its dates from the first room and finds the night of the other rooms
 * by position, so the rooms must list the same nights in the same order.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { nightKey, toggleNight } from '@app/hotel/orders/refund/refund-choice';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { IntHotelOrderNight, IntHotelOrderRoom } from '../../order-records';
import { isRefundable } from '../order-detail/order-rules';
import { IntHotelGuestRowComponent } from './int-hotel-guest-row.component';
import { IntHotelRefundService } from './int-hotel-refund.service';
import { RefundFrameComponent } from './refund-frame.component';

/** Chooses the nights and rooms to refund. */
@Component({
  selector: 'app-int-hotel-refund-part-selection',
  imports: [
    FormatDatePipe,
    IntHotelGuestRowComponent,
    IonButton,
    IonContent,
    IonFooter,
    RefundFrameComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="退订酒店" />
    <ion-content>
      <app-refund-frame>
        @if (order(); as order) {
          <p class="warning">非整单退订可能会产生额外手续费或退订失败</p>
          <section class="mvr-card">
            <h2>请选择退订房间</h2>
            @for (night of order.rooms[0]?.dayInfos; track night.begin; let place = $index) {
              <h3>
                {{ night.begin | formatDate: 'YYYY年MM月DD日' }} - {{ night.end | formatDate: 'MM月DD日' }}
              </h3>
              @for (room of order.rooms; track room.subOrderId) {
                @let own = room.dayInfos[place];
                <button
                  type="button"
                  role="checkbox"
                  class="mvr-plain-button room"
                  [class.mvr-round]="isRefundable(own)"
                  [class.closed]="!isRefundable(own)"
                  [disabled]="!isRefundable(own)"
                  [attr.aria-checked]="refundItems().has(nightKey(room, own))"
                  (throttleClick)="toggle(room, own)"
                >
                  <app-int-hotel-guest-row [room]="room" [index]="$index" [date]="night.begin" />
                </button>
              }
            }
          </section>
        }
      </app-refund-frame>
    </ion-content>
    @if (order()) {
      <ion-footer>
        <div class="mvr-foot">
          <ion-button (throttleClick)="refund.openNextStep(refundItems())">确定退订</ion-button>
        </div>
      </ion-footer>
    }
  `,
  styleUrl: '../../../hotel/orders/refund/refund-pages.scss',
  providers: [IntHotelRefundService],
})
export class IntHotelRefundPartSelectionPage {
  protected readonly refund = inject(IntHotelRefundService);
  protected readonly order = this.refund.order;
  /**
   * Nights that fail this test have a disabled button, so `toggle` is called just for nights that
   * can be refunded.
   */
  protected readonly isRefundable = isRefundable;
  /**
   * The choice is a set of these keys. The service joins them with commas for the next page and
   * splits them there, so a key must not contain a comma.
   */
  protected readonly nightKey = nightKey;
  /**
   * Writable, but starts again from the passed nights whenever the order is replaced. If the order
   * has to be loaded first, the set is empty until then and is filled when it arrives.
   */
  protected readonly refundItems = linkedSignal(this.refund.passedChoice);

  protected toggle(room: IntHotelOrderRoom, night: IntHotelOrderNight): void {
    // The signal notifies the template only if it gets another set object; a set changed in place
    // would leave the ticks as they were. An empty choice is allowed here, because `openNextStep`
    // answers it with a hint.
    this.refundItems.update(choice => toggleNight(choice, room, night));
  }
}
