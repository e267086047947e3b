/*
 * Derives the nights to refund from a range of dates. The range starts with what the order still
 * allows and can be replaced in the date picker; the choice and the displayed stay both follow
 * from it, so neither is stored separately. The choice then goes to the confirmation page, or to
 * the page for single rooms. Each of those pages has its own refund service, so the order and the
 * choice are handed over in the query parameters.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { chosenNightsOf } from '@app/hotel/orders/refund/refund-choice';
import { StayLineComponent } from '@app/hotel/orders/stay-line/stay-line.component';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dateText } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelDatePickerService } from '../../search/int-hotel-date-picker.service';
import { IntHotelGuestRowComponent } from './int-hotel-guest-row.component';
import { IntHotelRefundService } from './int-hotel-refund.service';
import { RefundFrameComponent } from './refund-frame.component';
import { refundableDateRangeOf, refundableNightsOf } from './refund-rules';

/**
 * Refunds all nights that can still be refunded, or those between two dates. To refund only some of the
 * rooms, the user opens another page.
 */
@Component({
  selector: 'app-int-hotel-refund-selection',
  imports: [
    IntHotelGuestRowComponent,
    IonButton,
    IonContent,
    IonFooter,
    RefundFrameComponent,
    StayLineComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="退订酒店" />
    <ion-content>
      <app-refund-frame>
        @if (order(); as order) {
          <section class="mvr-card">
            <h2>退订日期</h2>
            <button type="button" class="mvr-plain-button mvr-row days" (throttleClick)="pickDays()">
              <app-stay-line
                class="mvr-grow"
                [hasLabels]="false"
                [from]="stay().from"
                [to]="stay().to"
                [nights]="stay().nights"
              />
              <img src="assets/icon/common/right-arrow.png" alt="修改日期" />
            </button>
          </section>
          <section class="mvr-card">
            <div class="mvr-between">
              <h2>退订房间</h2>
              <button
                type="button"
                class="mvr-plain-button link"
                (throttleClick)="refund.open('part-selection', choice())"
              >
                修改退订信息
              </button>
            </div>
            @for (room of order.rooms; track room.subOrderId) {
              @if (chosenNightsOf(room, choice()).length; as nights) {
                <app-int-hotel-guest-row [room]="room" [index]="$index"
                  >{{ nights }}晚</app-int-hotel-guest-row
                >
              }
            }
            @if (!choice().size) {
              <p class="mvr-hint">所选日期没有可退订的房间，请修改日期</p>
            }
          </section>
        }
      </app-refund-frame>
    </ion-content>
    @if (order()) {
      <ion-footer>
        <div class="mvr-foot">
          <ion-button [disabled]="!choice().size" (throttleClick)="refund.openNextStep(choice())"
            >下一步</ion-button
          >
        </div>
      </ion-footer>
    }
  `,
  styleUrl: '../../../hotel/orders/refund/refund-pages.scss',
  providers: [IntHotelRefundService],
})
export class IntHotelRefundSelectionPage {
  private readonly datePicker = inject(IntHotelDatePickerService);
  protected readonly refund = inject(IntHotelRefundService);

  protected readonly order = this.refund.order;
  /**
   * Rooms without a chosen night are left out of the list, but the index still counts them. If
   * just the third room is affected, it is shown as room 3.
   */
  protected readonly chosenNightsOf = chosenNightsOf;
  /**
   * Holds the user's dates until the order changes, then falls back to the full range of that
   * order. It is empty while no order is loaded.
   */
  private readonly refundRange = linkedSignal(() => {
    const order = this.order();
    return order ? refundableDateRangeOf(order) : [];
  });
  /**
   * Nights within the range that can't be refunded are left out, so the set may be empty although
   * dates are chosen. The page then shows a hint and disables the next step, while the dates can
   * still be changed.
   */
  protected readonly choice = computed(() => {
    const order = this.order();
    return order ? refundableNightsOf(order, this.refundRange()) : new Set<string>();
  });
  /**
   * Needs a loaded order, because the empty range has no dates to format. The template ensures
   * this by reading it inside the block that requires the order.
   */
  protected readonly stay = computed(() => {
    const [from, to] = this.refundRange();
    // On narrow phones, the line breaks behind the year, where the text has a space without a width.
    const textOf = (date: string) => dateText(date, 'YYYY年\u200bMM月DD日');
    // Counts the nights between the two dates, not the room nights: two rooms don't double the
    // number.
    return { from: textOf(from), to: textOf(to), nights: `${DateUtils.daysDiff(from, to)} 晚` };
  });

  protected async pickDays(): Promise<void> {
    // The picker opens with the current range, so a second change starts from the first one.
    const range = await this.datePicker.pick(this.refundRange(), 1, true);
    // Without a result from the picker, the range stays as it is. Setting it updates the choice,
    // the room list and the button together.
    if (range) this.refundRange.set(range);
  }
}
