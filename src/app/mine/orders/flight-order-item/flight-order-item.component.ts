import { Component, computed, input } from '@angular/core';
import { OrderCardComponent } from '../order-card/order-card.component';
import { OrderLeg, OrderRoutesComponent } from '../order-card/order-routes.component';
import type { OrderListItem } from '../records';

@Component({
  selector: 'app-flight-order-item',
  imports: [OrderCardComponent, OrderRoutesComponent],
  template: `
    @if (order().flight; as flight) {
      <app-order-card
        icon="flight-icon"
        dictionary="FlightOrderStatus"
        [order]="order()"
        [travellers]="flight.travellers"
      >
        <app-order-routes [legs]="legs()" />
      </app-order-card>
    }
  `,
})
export class FlightOrderItemComponent {
  readonly order = input.required<OrderListItem>();

  protected readonly legs = computed<OrderLeg[]>(() =>
    (this.order().flight?.routes ?? []).map(route => {
      const { airlineName, flightNo, departureAirportName = '', departureTerminal = '' } = route;
      return { ...route, means: `${airlineName}${flightNo} / ${departureAirportName}${departureTerminal}` };
    }),
  );
}
