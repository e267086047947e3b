/*
 * Breaks an order's price down by night and fee, then does the same for its refunds. The nights
 * come from the first room and are multiplied by the room count, which works because all rooms of
 * an order have the same nights. The rules in order-rules prepare the refund items, and this
 * component adds their total. Refunded prices and totals are negated only in the template, so the
 * values in the class stay positive for a normal refund.
 */
import { Component, computed, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { sumOfYuan } from '@app/shared/format/money';
import type { Amount } from '../../records';
import type { IntHotelOrder } from '../../order-records';
import { bookFeeOf, refundFeeItemsOf, roomCountOf } from './order-rules';

/** Lists the prices and fees of an order, then its refunds. */
@Component({
  selector: 'app-int-hotel-order-fee-detail',
  imports: [FormatDatePipe, YuanPipe],
  template: `
    <h2 class="mvr-title">费用明细</h2>
    <p class="mvr-between sum"><span>预订金额</span> {{ bookFeeOf(detail()) | yuan }}</p>
    @for (night of detail().rooms[0]?.dayInfos; track night.id) {
      <p class="mvr-between">
        <span>{{ night.begin | formatDate: 'MM月DD日' }}房费</span>
        @let price = night.roomFee ?? 0;
        {{ priceOfAllRooms(price) | yuan }} ({{ price | yuan }} x {{ roomCount() }}间)
      </p>
    }
    @if (bookServiceFee() > 0) {
      <p class="mvr-between"><span>系统使用费</span> {{ bookServiceFee() | yuan }}</p>
    }
    @if (purchaseAgentFee() > 0) {
      <p class="mvr-between"><span>代购费</span> {{ purchaseAgentFee() | yuan }}</p>
    }
    @if (returnFeeItems().length) {
      <p class="mvr-between sum refund"><span>退订金额</span> {{ -totalReturnFee() | yuan }}</p>
      @for (item of returnFeeItems(); track item.createTime) {
        <h3 class="mvr-note">退订日期: {{ item.createTime | formatDate: 'YYYY[年]MMMDo HH:mm' }}</h3>
        @for (day of item.returnDays; track day.date) {
          <p class="mvr-between">
            <span>{{ day.date | formatDate: 'MM月DD日' }}房费</span>
            -{{ day.total | yuan }} ({{ day.unitPrice | yuan }} x {{ day.roomCount }}间)
          </p>
        }
        @if (item.returnedServiceFee) {
          <p class="mvr-between"><span>退订系统使用费</span> {{ item.returnedServiceFee | yuan }}</p>
        }
        @if (item.returnedHandingFee) {
          <p class="mvr-between"><span>退订手续费</span> {{ item.returnedHandingFee | yuan }}</p>
          <p class="mvr-between"><b>小计</b> {{ -item.total | yuan }}</p>
        }
      }
    }
  `,
  styles: `
    :host {
      display: block;
      max-height: 350px;
      overflow-y: auto;
      padding: 16px 16px calc(16px + var(--mvr-safe-bottom));
      font-size: 14px;
      font-variant-numeric: tabular-nums;
    }
    h2 {
      text-align: center;
    }
    h3 {
      margin: 12px 0 0;
      font-weight: 400;
    }
    p {
      margin: 8px 0;
    }
    .sum {
      font-size: 15px;
      font-weight: 600;
    }
    .refund {
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
  `,
})
export class IntHotelOrderFeeDetailComponent {
  readonly detail = input.required<IntHotelOrder>();
  protected readonly bookFeeOf = bookFeeOf;
  protected readonly roomCount = computed(() => roomCountOf(this.detail()));
  /**
   * A missing fee becomes 0, and the template hides the row unless the number is above 0. Number
   * also turns an amount that comes as text into a number, so that this comparison is numeric.
   */
  protected readonly bookServiceFee = computed(() => Number(this.detail().fee?.bookServiceFee ?? 0));
  protected readonly purchaseAgentFee = computed(() => Number(this.detail().fee?.purchaseAgentFee ?? 0));
  /**
   * The template tracks these items by createTime, so that time must differ between items.
   */
  protected readonly returnFeeItems = computed(() => refundFeeItemsOf(this.detail()));
  /**
   * The total that the user gets back for all refunds. Usually this is the gateway's sum. But if the fees
   * were higher than the price of the refunded nights, the user gets nothing back, and the gateway's sum is
   * the difference. The page then shows 0.
   */
  protected readonly totalReturnFee = computed(() => {
    // Adds up what remains of the refunds after their fees. If that is 0, the && below returns 0
    // without looking at the gateway's sum. With 300 here and -300 from the gateway, the result is
    // 300. If the gateway sends no sum, Number gives NaN, which is falsy, so the 300 added up here
    // is used.
    const back = sumOfYuan(...this.returnFeeItems().map(({ total }) => total));
    return back && (Math.abs(Number(this.detail().fee?.totalReturnFee)) || back);
  });

  /**
   * With 2 rooms, a night at 120.5 gives 241. The template passes 0 for a night without a fee, so
   * that night shows a price of 0.
   */
  protected priceOfAllRooms(roomFee: Amount): number {
    return sumOfYuan(Number(roomFee) * this.roomCount());
  }
}
