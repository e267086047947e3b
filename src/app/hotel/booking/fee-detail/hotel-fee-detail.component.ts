/*
 * Shows the total of a stay above the rows for its nights and fees. The booking page supplies all
 * values, and `feeRowsOf` turns the prices and fees into rows. The total is passed in separately
 * and isn't added up from these rows, so both must come from the same data to agree.
 */
import { Component, computed, input } from '@angular/core';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { FeeGroupsComponent } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { HotelDayPrice } from '../../records';
import type { HotelTrusteeFeeInfo } from '../../order-records';
import { feeRowsOf } from '../totals';

/** Lists the nights and fees that make up the price of a stay. */
@Component({
  selector: 'app-hotel-fee-detail',
  imports: [FeeGroupsComponent, YuanPipe],
  template: `
    <h2 class="mvr-between">
      <span>
        费用明细
        <span class="mvr-note">{{ prices().length }}晚，{{ roomCount() }}间</span>
      </span>
      <span class="mvr-price">{{ total() === undefined ? '￥---' : (total() | yuan) }}</span>
    </h2>
    <app-fee-groups [groups]="groups()" />
  `,
  styles: `
    :host {
      display: block;
      max-height: 60vh;
      overflow-y: auto;
    }
    h2 {
      margin: 0;
      padding: 16px 16px 0;
      font-size: 17px;
    }
    app-fee-groups {
      display: block;
      padding: 8px 16px 16px;
    }
    .mvr-note {
      margin-inline-start: 6px;
      font-weight: 400;
    }
  `,
})
export class HotelFeeDetailComponent {
  readonly roomCount = input(0);
  readonly serviceFee = input(0);
  readonly trusteeFeeInfo = input<HotelTrusteeFeeInfo>();
  /** The total price, calculated by the booking page. Undefined until the fees have loaded. */
  readonly total = input<number>();
  /**
   * One entry for each night: the heading shows the length of this list as the number of nights,
   * so three entries read as "3晚".
   */
  readonly prices = input<readonly HotelDayPrice[]>([]);

  /**
   * Reads four signals, and a change in any of them builds the rows again. `FeeGroupsComponent`
   * expects a list of groups; a stay needs just one, without a title. `total` isn't read here:
   * while it is undefined, the heading shows "￥---", but a total of 0 is formatted as a price.
   */
  protected readonly groups = computed(() => [
    {
      rows: feeRowsOf({
        prices: this.prices(),
        roomCount: this.roomCount(),
        serviceFee: this.serviceFee(),
        trusteeFeeInfo: this.trusteeFeeInfo(),
      }),
    },
  ]);
}
