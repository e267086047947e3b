import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { orderStateOf } from '@app/core/constants/order-states';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { OrderListItem, OrderTraveller } from '../records';

/**
 * The parts that the cards of all orders share. The card of each product puts its own lines between the
 * component's tags.
 */
@Component({
  selector: 'app-order-card',
  imports: [AsyncPipe, DictValuePipe, YuanPipe],
  template: `
    <div class="top">
      <img [src]="'assets/icon/orders/' + icon() + '.svg'" alt="" />
      <div class="mvr-grow"><ng-content /></div>
      <div class="side">
        <b>{{ order().totalAmount || 0 | yuan }}</b>
        <span
          [class.unpaid]="phase() === 'unpaid'"
          [class.danger]="phase() === 'failed' || isInAfterSales()"
          >{{ (order().status | dictValue: dictionary() | async) || order().status }}</span
        >
      </div>
    </div>
    @if (names(); as names) {
      <p>{{ names }}</p>
    }
  `,
  styleUrl: './order-card.component.scss',
  host: { '[class.muted]': "phase() === 'over'", '[class.common]': 'isCommon()' },
})
export class OrderCardComponent {
  readonly order = input.required<OrderListItem>();
  /** The name of a picture in assets/icon/orders. */
  readonly icon = input.required<string>();
  readonly travellers = input<readonly OrderTraveller[]>();
  /** The dictionary with the texts of the status codes; a code without a text is shown as it is. */
  readonly dictionary = input.required<string>();

  protected readonly phase = computed(() => orderStateOf(this.order().bizType, this.order().status).phase);
  /** Whether the order is for a product that can't be booked in the app, such as a visa. */
  protected readonly isCommon = computed(() => this.order().bizType === 'CommonOrder');
  /**
   * Whether the status gets the colour for a running cancellation or refund. Only a `CommonOrder` uses this
   * colour.
   */
  protected readonly isInAfterSales = computed(() => this.isCommon() && this.phase() === 'afterSales');

  protected readonly names = computed(() =>
    (this.travellers() ?? []).map(({ travellerName }) => travellerName).join('、'),
  );
}
