/*
 * Shows a flight order as a card and, in the lists for changes and refunds, an operations block
 * below it. `operation` decides whether that block appears and which output its `allowed` event
 * goes to: `doChange` or `doReturn`. A tap on the card emits `open`, and the parent does the rest.
 * Nothing is drawn for an order without `flight`.
 */
import { Component, computed, input, output } from '@angular/core';
import { isOrderInPhase } from '@app/core/constants/order-states';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrderCardComponent } from '../order-card/order-card.component';
import { OrderLeg, OrderRoutesComponent } from '../order-card/order-routes.component';
import type { OrderListItem } from '../records';
import { FlightOrderOperationsComponent } from './flight-order-operations.component';

@Component({
  selector: 'app-flight-order-item',
  imports: [FlightOrderOperationsComponent, OrderCardComponent, OrderRoutesComponent, ThrottleClickDirective],
  template: `
    @if (order().flight; as flight) {
      <app-order-card
        icon="flight-icon"
        dictionary="FlightOrderStatus"
        [order]="order()"
        [travellers]="flight.travellers"
        (throttleClick)="open.emit()"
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
  styles: `
    :host {
      display: block;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
  `,
})
export class FlightOrderItemComponent {
  readonly order = input.required<OrderListItem>();
  /**
   * The list in which the card is shown. In lists of tickets to change or refund, the card has a button for
   * that.
   */
  readonly mode = input<'all' | 'change' | 'return'>('all');
  /**
   * Lets the parent withhold the operation while the card stays visible and can still be opened.
   */
  readonly canOperate = input(true);
  readonly open = output<void>();
  readonly doChange = output<FlightOrderDetail>();
  readonly doReturn = output<FlightOrderDetail>();

  protected readonly operation = computed(() => {
    const mode = this.mode();
    const isUnderWay = isOrderInPhase('Flight', this.order().status, 'afterSales');
    // Gives the mode itself or false, so the template can test it and use it as 'change' or
    // 'return'. With mode 'change', `canOperate` true and no after-sales phase the result is
    // 'change'; with 'all', or once after-sales has begun, it is false and the block disappears.
    return mode !== 'all' && this.canOperate() && !isUnderWay && mode;
  });

  protected readonly legs = computed<OrderLeg[]>(() =>
    (this.order().flight?.routes ?? []).map(route => {
      // The defaults keep the word "undefined" out of the text. Without an airline name, flight
      // "XX12" from "North" and terminal "T2" gives "XX12 / NorthT2". The spread below keeps the
      // other fields of the route for the leg.
      const { airlineName = '', flightNo = '', departureAirportName = '', departureTerminal = '' } = route;
      return { ...route, means: `${airlineName}${flightNo} / ${departureAirportName}${departureTerminal}` };
    }),
  );
}
