/*
 * Shows the hotel of an authorisation sheet as a summary and a card with the stay, room and guest.
 * The hotel data come from hotelBo, but the order number comes from the sheet itself. A sheet
 * without hotelBo draws nothing.
 */
import { Component, computed, input } from '@angular/core';
import type { AuthorizeSheet } from '../../records';
import { OrderSummaryComponent } from './order-summary.component';

/** The hotel of an order that needs an authorisation. */
@Component({
  selector: 'app-auth-hotel-info',
  imports: [OrderSummaryComponent],
  template: `
    @if (hotel(); as hotel) {
      <app-order-summary
        [amount]="hotel.amount"
        [line]="hotel.hotelName ?? ''"
        [bookedAt]="hotel.bookingTime"
        [orderNo]="order().bigOrderNo"
      >
        订单号: {{ order().bigOrderNo }}
      </app-order-summary>
      <div class="mvr-card">
        <strong>{{ hotel.hotelName }}</strong>
        <span>{{ hotel.checkInDate }} 至 {{ hotel.checkOutDate }}</span>
        <span
          >{{ hotel.roomTypeName }} {{ hotel.bedTypeName }} {{ hotel.days }}晚/{{ hotel.roomsCount }}间</span
        >
        <span>{{ hotel.guestName }}</span>
      </div>
    }
  `,
  styles: `
    .mvr-card {
      display: flex;
      flex-direction: column;
      gap: 6px;
      font-size: 14px;
    }
    strong {
      font-size: 17px;
      font-weight: 600;
    }
  `,
})
export class AuthHotelInfoComponent {
  readonly order = input.required<AuthorizeSheet>();
  /**
   * Undefined if the sheet holds no hotel. The template checks this once and then uses its own
   * variable of the same name, which hides this signal inside the block.
   */
  protected readonly hotel = computed(() => this.order().hotelBo);
}
