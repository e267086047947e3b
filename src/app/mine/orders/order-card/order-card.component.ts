import { Component, booleanAttribute, input } from '@angular/core';
import type { OrderListItem, OrderTraveller } from '../records';

/** What all orders have in common around the lines of their product. */
@Component({
  selector: 'app-order-card',
  template: `
    <div class="top">
      <img [src]="'assets/icon/orders/' + icon() + '.svg'" alt="" />
      <div class="mvr-grow"><ng-content /></div>
      <div class="side">
        <b>￥{{ order().totalAmount }}</b>
        <span [class.alarming]="isAlarming()">{{ status() ?? order().status }}</span>
      </div>
    </div>
    @if (travellers()?.length) {
      <p>
        @for (traveller of travellers(); track $index) {
          <span>{{ traveller.travellerName }}</span>
        }
      </p>
    }
  `,
  styleUrl: './order-card.component.scss',
  host: { '[class.muted]': 'isMuted()' },
})
export class OrderCardComponent {
  readonly order = input.required<OrderListItem>();
  /** A picture of assets/icon/orders. */
  readonly icon = input.required<string>();
  readonly travellers = input<readonly OrderTraveller[]>();
  /** For an order that is over. */
  readonly isMuted = input(false, { transform: booleanAttribute });
  /** In words, for orders whose status comes as a code. */
  readonly status = input<string>();
  readonly isAlarming = input(false, { transform: booleanAttribute });
}
