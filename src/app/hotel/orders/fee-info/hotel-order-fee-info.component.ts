/*
 * Shows the booking total, the price lines and, once something has been refunded, each refund with
 * its own subtotal. The parent passes the order in and closes the panel when `close` emits; the
 * component keeps no state of its own. The lists are computed signals over `order`, worked out in
 * `fee-lines`, and the template only formats them. Refund totals arrive as positive numbers, so
 * the template negates them.
 */
import { Component, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { HotelOrder } from '../../order-records';
import { bookingLinesOf, feeOf, refundFeesOf } from './fee-lines';

/** The price and refund list of an order, shown as a panel. A tap anywhere closes it. */
@Component({
  selector: 'app-hotel-order-fee-info',
  imports: [FormatDatePipe, ThrottleClickDirective, YuanPipe],
  template: `
    <div (throttleClick)="close.emit()">
      <h2 class="mvr-title">费用明细</h2>
      @if (order(); as shown) {
        <p class="mvr-between sum"><span>订房金额</span> {{ feeOf(shown, 'totalBookFee') | yuan }}</p>
        @for (line of bookingLines(); track $index) {
          <p class="mvr-between">
            <span>{{ line.title }}</span> {{ line.amount }}
          </p>
        }
        @if (refund(); as fees) {
          <p class="mvr-between sum refund"><span>退订金额</span> {{ -fees.total | yuan }}</p>
          @for (group of fees.groups; track group.date) {
            <h3 class="mvr-note">退订日期: {{ group.date | formatDate: 'YYYY[年]MMMDo HH:mm' }}</h3>
            @for (line of group.lines; track $index) {
              <p class="mvr-between">
                <span>{{ line.title }}</span> {{ line.amount }}
              </p>
            }
            <p class="mvr-between">
              <b>小计</b> <b>{{ -group.total | yuan }}</b>
            </p>
          }
        }
      }
    </div>
  `,
  styles: `
    div {
      min-height: 100px;
      max-height: 400px;
      overflow-y: auto;
      padding: 16px 16px calc(16px + var(--mvr-safe-bottom));
      font-size: 14px;
      font-variant-numeric: tabular-nums;
    }
    h2 {
      margin-bottom: 12px;
      text-align: center;
    }
    h3 {
      margin: 12px 0 0;
      font-weight: 400;
    }
    p {
      margin: 8px 0;
    }
    p > span {
      color: var(--mvr-text-2);
    }
    .sum,
    .sum > span {
      color: var(--mvr-text);
      font-size: 15px;
      font-weight: 600;
    }
    .refund {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
  `,
})
export class HotelOrderFeeInfoComponent {
  /**
   * May be null or undefined while the order is loading. The panel is then empty, but a tap still
   * closes it.
   */
  readonly order = input<HotelOrder | null>();
  readonly close = output<void>();

  /**
   * A template can reach only members of its class, so the imported function needs this field.
   */
  protected readonly feeOf = feeOf;
  protected readonly bookingLines = computed(() => bookingLinesOf(this.order()!));
  /**
   * Undefined hides the refund part. The groups are built with one entry for each `createTime`,
   * which lets the template track them by `date`.
   */
  protected readonly refund = computed(() => refundFeesOf(this.order()!));
}
