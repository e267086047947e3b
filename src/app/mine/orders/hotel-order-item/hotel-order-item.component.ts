/*
 * Fills the shared order card with the lines for a hotel order: name, dates of stay, room type,
 * nights and rooms. The order comes in as an input and is passed on to the card, which shows the
 * price and status. An order without `hotel` renders nothing.
 */
import { Component, input } from '@angular/core';
import { nightsOf } from '@app/shared/format/dates/day-text';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { OrderCardComponent } from '../order-card/order-card.component';
import type { OrderListItem } from '../records';

@Component({
  selector: 'app-hotel-order-item',
  imports: [FormatDatePipe, OrderCardComponent],
  template: `
    @if (order().hotel; as hotel) {
      <app-order-card
        icon="hotel-icon"
        dictionary="HotelOrderStatus"
        [order]="order()"
        [travellers]="hotel.travellers"
      >
        <b class="product">
          {{ hotel.hotelNameCn }}
          @if (order().bizType === 'IntHotel') {
            {{ hotel.hotelNameEn }}
          }
        </b>
        <div class="when">{{ hotel.checkInDate | formatDate }} 至 {{ hotel.checkOutDate | formatDate }}</div>
        <div class="detail">
          {{ hotel.roomTypeNameCn }}
          <span class="mvr-nowrap">{{ nightsOf(hotel) }}晚/{{ hotel.roomsCount }}间</span>
        </div>
      </app-order-card>
    }
  `,
  styleUrl: '../order-card/product-lines.scss',
})
export class HotelOrderItemComponent {
  readonly order = input.required<OrderListItem>();
  /**
   * A template can only reach members of its class, so the imported function needs this field.
   */
  protected readonly nightsOf = nightsOf;
}
