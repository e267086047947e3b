/*
 * Picks the card for an order by its `bizType` and opens the detail page when the card reports a
 * tap. Domestic and international orders of the same product share a card. The flight card reports
 * the tap through its own `open` output, while the hotel and train cards get a throttled click
 * from this template. An order with a `bizType` that has no case renders nothing.
 */
import { Component, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonOrderItemComponent } from '../common-order-item/common-order-item.component';
import { FlightOrderItemComponent } from '../flight-order-item/flight-order-item.component';
import { HotelOrderItemComponent } from '../hotel-order-item/hotel-order-item.component';
import type { OrderListItem } from '../records';
import { TrainOrderItemComponent } from '../train-order-item/train-order-item.component';

/** Shows an order as a card. Each product has its own card. A tap opens the order's detail page. */
@Component({
  selector: 'app-order-item',
  imports: [
    CommonOrderItemComponent,
    FlightOrderItemComponent,
    HotelOrderItemComponent,
    ThrottleClickDirective,
    TrainOrderItemComponent,
  ],
  template: `
    @switch (order().bizType) {
      @case ('Flight') {
        <app-flight-order-item [order]="order()" [canOperate]="false" (open)="open()" />
      }
      @case ('IntFlight') {
        <app-flight-order-item [order]="order()" [canOperate]="false" (open)="open()" />
      }
      @case ('Hotel') {
        <app-hotel-order-item [order]="order()" (throttleClick)="open()" />
      }
      @case ('IntHotel') {
        <app-hotel-order-item [order]="order()" (throttleClick)="open()" />
      }
      @case ('Train') {
        <app-train-order-item [order]="order()" (throttleClick)="open()" />
      }
      @case ('CommonOrder') {
        <app-common-order-item [order]="order()" />
      }
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 8px;
    }
  `,
})
export class OrderItemComponent {
  private readonly router = inject(RouterService);
  readonly order = input.required<OrderListItem>();

  protected open(): void {
    const { bizType, id } = this.order();
    // The path is built from the type: an `IntFlight` order with the id 7 opens
    // `intflight-detail/7`. A new product that opens this way needs a route with its lower-case
    // name.
    void this.router.push(`${bizType.toLowerCase()}-detail/${id}`);
  }
}
