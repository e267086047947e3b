import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { OrderListItem, OrderTraveller } from '../records';

// The status of an unpaid order, for which each product has its own name.
const unpaidStatus: Record<string, string> = {
  FlightOrderStatus: 'Submited',
  HotelOrderStatus: 'Submitted',
  TrainOrderStatus: 'Occupied',
};

/** What the cards of all orders have in common; the lines about the product are projected. */
@Component({
  selector: 'app-order-card',
  imports: [AsyncPipe, DictValuePipe, YuanPipe],
  template: `
    <div class="top">
      <img [src]="'assets/icon/orders/' + icon() + '.svg'" alt="" />
      <div class="mvr-grow"><ng-content /></div>
      <div class="side">
        <b>{{ order().totalAmount | yuan }}</b>
        <span [class.unpaid]="isUnpaid()" [class.leaving]="isLeaving()">{{
          (order().status | dictValue: dictionary() | async) || order().status
        }}</span>
      </div>
    </div>
    @if (names(); as names) {
      <p>{{ names }}</p>
    }
  `,
  styleUrl: './order-card.component.scss',
  host: { '[class.muted]': 'isOver()' },
})
export class OrderCardComponent {
  readonly order = input.required<OrderListItem>();
  /** The name of a picture in assets/icon/orders. */
  readonly icon = input.required<string>();
  readonly travellers = input<readonly OrderTraveller[]>();
  /** The dictionary with the texts of the status codes; a code without a text is shown as it is. */
  readonly dictionary = input.required<string>();

  /** Whether the order is unpaid: its card stands out. */
  protected readonly isUnpaid = computed(() => this.order().status === unpaidStatus[this.dictionary()]);
  /**
   * Whether the colour of the status shows that a cancellation or refund is running. Only for products
   * without pages of their own.
   */
  protected readonly isLeaving = computed(
    () =>
      this.dictionary() === 'CommonOrderStatus' &&
      ['CancelApply', 'ReturnApply'].includes(this.order().status),
  );
  protected readonly isOver = computed(() =>
    ['Cancelled', 'Returned', 'Changed'].includes(this.order().status),
  );

  protected readonly names = computed(() =>
    (this.travellers() ?? []).map(({ travellerName }) => travellerName).join('、'),
  );
}
