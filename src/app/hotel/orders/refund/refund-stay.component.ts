/*
 * Formats the two dates of an order and passes them to the stay line, with the number of nights
 * wrapped as 共…晚. The texts are computed from the input, so they follow a reloaded order.
 */
import { Component, computed, input } from '@angular/core';
import { dateText, nightsOf } from '@app/shared/format/dates/day-text';
import type { HotelOrder } from '../../order-records';
import { StayLineComponent } from '../stay-line/stay-line.component';

/** The dates of the stay, on the refund page and in the refund editor. */
@Component({
  selector: 'app-refund-stay',
  imports: [StayLineComponent],
  template: `<app-stay-line [from]="from()" [to]="to()" [nights]="'共' + nightsOf(order()) + '晚'" />`,
})
export class RefundStayComponent {
  readonly order = input.required<Pick<HotelOrder, 'checkInDate' | 'checkOutDate' | 'days'>>();
  /**
   * A template can reach only members of its class, so the imported function needs this field.
   */
  protected readonly nightsOf = nightsOf;
  protected readonly from = computed(() => dateText(this.order().checkInDate, 'YYYY-MM-DD ddd'));
  protected readonly to = computed(() => dateText(this.order().checkOutDate, 'YYYY-MM-DD ddd'));
}
