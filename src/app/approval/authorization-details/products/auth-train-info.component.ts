/*
 * Shows a train order as a summary with its stations, ticket number and gate, followed by the card
 * of its route. Unlike the flight and hotel views it takes the train order directly, and it reads
 * the route without a check, so the order must have one.
 */
import { Component, computed, input } from '@angular/core';
import type { TrainOrder } from '@app/train/order-records';
import { AuthTrainOrderRouteInfoComponent } from './auth-train-order-route-info.component';
import { OrderSummaryComponent } from './order-summary.component';

/** The train of an order that needs an authorisation. */
@Component({
  selector: 'app-auth-train-info',
  imports: [AuthTrainOrderRouteInfoComponent, OrderSummaryComponent],
  template: `
    <app-order-summary
      [amount]="orderDetail().paymentAmount"
      [line]="tickets()"
      [bookedAt]="orderDetail().bookingDateTime"
      [orderNo]="orderDetail().bigOrderNo"
    >
      {{ orderDetail().route.departureStationName }}
      <img width="28" height="10" src="assets/icon/flight/flight-single-route.png" alt="至" />
      {{ orderDetail().route.arrivalStationName }}
    </app-order-summary>
    <app-auth-train-order-route-info [train]="orderDetail().route" />
  `,
})
export class AuthTrainInfoComponent {
  readonly orderDetail = input.required<TrainOrder>();
  /**
   * An empty string counts as missing too: ticket number "E1" with an empty gate gives "取票号: E1
   * 检票口: -".
   */
  protected readonly tickets = computed(() => {
    const { ticketNo, ticketGate } = this.orderDetail();
    return `取票号: ${ticketNo || '-'} 检票口: ${ticketGate || '-'}`;
  });
}
