/*
 * Fills the shared order card with the product of a common order and opens the detail page on a
 * tap. The card itself gets the whole order, while the lines inside it come from `commonOrder`.
 * With only a departure date one date is shown; with an arrival date as well, both are joined by
 * 至.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { OrderCardComponent } from '../order-card/order-card.component';
import type { OrderListItem } from '../records';

/** The card of a `CommonOrder`: an order for a product that can't be booked in the app, such as a visa. */
@Component({
  selector: 'app-common-order-item',
  imports: [FormatDatePipe, OrderCardComponent, ThrottleClickDirective],
  template: `
    <app-order-card
      icon="common"
      [order]="order()"
      [travellers]="product()?.travellers"
      dictionary="CommonOrderStatus"
      (throttleClick)="open()"
    >
      <b class="product">{{ product()?.productName }}</b>
      <div class="when">
        {{ product()?.departureDate | formatDate }}
        @if (product()?.arrivalDate; as end) {
          至 {{ end | formatDate }}
        }
      </div>
      <div class="detail">{{ product()?.cityName }}</div>
    </app-order-card>
  `,
  styleUrl: '../order-card/product-lines.scss',
})
export class CommonOrderItemComponent {
  private readonly router = inject(RouterService);
  readonly order = input.required<OrderListItem>();
  /**
   * Undefined if the order has no `commonOrder`. The template therefore reads it with `?.` and
   * still draws the card, with empty product lines.
   */
  protected readonly product = computed(() => this.order().commonOrder);

  protected open(): void {
    // The path takes the id of the list item, not a value of the product in it.
    void this.router.push(`common-detail/${this.order().id}`);
  }
}
