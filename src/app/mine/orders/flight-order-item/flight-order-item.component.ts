import { Component, computed, input, output } from '@angular/core';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import { OrderCardComponent } from '../order-card/order-card.component';
import { OrderLeg, OrderRoutesComponent } from '../order-card/order-routes.component';
import type { OrderListItem } from '../records';
import { FlightOrderOperationsComponent } from './flight-order-operations.component';

@Component({
  selector: 'app-flight-order-item',
  imports: [FlightOrderOperationsComponent, OrderCardComponent, OrderRoutesComponent],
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
      @if (operation(); as operation) {
        <app-flight-order-operations
          [orderId]="order().id"
          [operation]="operation"
          (allowed)="operation === 'change' ? doChange.emit($event) : doReturn.emit($event)"
        />
      }
    }
  `,
})
export class FlightOrderItemComponent {
  readonly order = input.required<OrderListItem>();
  /** What the list is for: the card offers it. */
  readonly mode = input<'all' | 'change' | 'return'>('all');
  readonly canOperate = input(true);
  readonly doChange = output<FlightOrderDetail>();
  readonly doReturn = output<FlightOrderDetail>();

  protected readonly operation = computed(() => {
    const mode = this.mode();
    const applied = { change: 'ChangeApply', return: 'ReturnApply', all: '' }[mode];
    return mode !== 'all' && this.canOperate() && this.order().status !== applied && mode;
  });

  protected readonly legs = computed<OrderLeg[]>(() =>
    (this.order().flight?.routes ?? []).map(route => {
      const { airlineName, flightNo, departureAirportName = '', departureTerminal = '' } = route;
      return { ...route, means: `${airlineName}${flightNo} / ${departureAirportName}${departureTerminal}` };
    }),
  );
}
