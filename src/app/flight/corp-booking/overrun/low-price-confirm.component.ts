/*
 * Asks a yes-or-no question about one cheaper flight in a notice card. The card emits the index of
 * the pressed button, and the comparison with 1 turns it into the result: 否 is index 0 and gives
 * false, 是 is index 1 and gives true. Swapping the button texts would therefore reverse the
 * answer.
 */
import { Component, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';
import type { LowPriceOffer } from './offers';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlainYuanPipe, YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** Offers the cheapest flight that the travel policy allows, and closes with the user's choice. */
@Component({
  selector: 'app-low-price-confirm',
  imports: [FormatDatePipe, NoticeCardComponent, PlainYuanPipe, YuanPipe],
  template: `
    <app-notice-card
      iconPath="assets/icon/flight/alert-icon.svg"
      title="温馨提示"
      [showCloseButton]="false"
      [buttons]="['否', '是']"
      (choose)="close($event === 1)"
    >
      @let offer = recommendPriceInfo();
      <div class="message">
        <p>根据贵公司差标，您选择时间段内有最低价航班</p>
        <p class="offer">
          {{ offer.flightNo }}，{{ offer.departureDateTime | formatDate: 'YYYY-MM-DD HH:mm' }} 起飞，{{
            offer.price | yuan
          }}，与原航班票价差额{{ offer.priceDiff | plainYuan }}元，
        </p>
        <p>是否预订最低价航班</p>
      </div>
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0 0 8px;
    }
    .offer {
      color: var(--mvr-danger-text);
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class LowPriceConfirmComponent {
  /**
   * `OverrunInfoPage` passes the offer in `componentProps` under this name, so both have to be
   * renamed together.
   */
  readonly recommendPriceInfo = input.required<LowPriceOffer>();
  /**
   * The opener receives the boolean passed here as `data`.
   */
  protected readonly close = injectCloseWindow();
}
