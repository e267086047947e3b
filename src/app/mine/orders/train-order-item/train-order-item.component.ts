/*
 * Shows one train order of a list as a card. The outer card gets the order and its travellers, and
 * the legs of the journey are placed inside it. An order without `train` renders nothing.
 */
import { Component, computed, input } from '@angular/core';
import { OrderCardComponent } from '../order-card/order-card.component';
import { OrderLeg, OrderRoutesComponent } from '../order-card/order-routes.component';
import type { OrderListItem } from '../records';

@Component({
  selector: 'app-train-order-item',
  imports: [OrderCardComponent, OrderRoutesComponent],
  template: `
    @if (order().train; as train) {
      <app-order-card
        icon="train-icon"
        dictionary="TrainOrderStatus"
        [order]="order()"
        [travellers]="train.travellers"
      >
        <app-order-routes [legs]="legs()" />
      </app-order-card>
    }
  `,
})
export class TrainOrderItemComponent {
  readonly order = input.required<OrderListItem>();

  /**
   * Each leg keeps the cities and dates of its route and adds the stations as `means`, such as "A
   * / B". A missing station leaves its side of the slash empty.
   */
  protected readonly legs = computed<OrderLeg[]>(() =>
    (this.order().train?.routes ?? []).map(route => ({
      ...route,
      means: `${route.departureStationName ?? ''} / ${route.arrivalStationName ?? ''}`,
    })),
  );
}
