import { Component, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/**
 * The main facts of an order in three lines, such as its amount and number. The content between the
 * component's tags stands beside the amount.
 */
@Component({
  selector: 'app-order-summary',
  imports: [YuanPipe, FormatDatePipe],
  template: `
    <div class="mvr-between">
      <strong class="mvr-row"><ng-content /></strong>
      <span class="mvr-price">{{ amount() || 0 | yuan }}</span>
    </div>
    <p>{{ line() }}</p>
    <div class="mvr-between mvr-note">
      <span>预订时间 {{ bookedAt() | formatDate: 'YYYY-MM-DD HH:mm' }}</span>
      <span>订单号: {{ orderNo() }}</span>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    strong {
      flex-wrap: wrap;
      font-size: 17px;
      font-weight: 600;
    }
    .mvr-price {
      font-size: 18px;
    }
    p {
      margin: 8px 0;
      font-size: 14px;
    }
    .mvr-note {
      flex-wrap: wrap;
    }
  `,
  host: { class: 'mvr-card' },
})
export class OrderSummaryComponent {
  readonly amount = input<number>();
  readonly line = input.required<string>();
  readonly bookedAt = input<string>();
  readonly orderNo = input<string>();
}
