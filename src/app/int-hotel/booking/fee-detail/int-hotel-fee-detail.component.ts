import { Component, computed, input } from '@angular/core';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { FeeGroupsComponent } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { IntHotelRatePlan, IntHotelRoomData } from '../../records';
import { feeRowsOf } from '../fill-order/totals';

/** Lists the nights and fees that make up the price of a stay. */
@Component({
  selector: 'app-int-hotel-fee-detail',
  imports: [FeeGroupsComponent, YuanPipe],
  template: `
    <h2>费用明细</h2>
    <p class="mvr-between">
      订房金额
      <span class="mvr-price">{{ totalFee() === undefined ? '￥---' : (totalFee() | yuan) }}</span>
    </p>
    <app-fee-groups [groups]="groups()" />
  `,
  styles: `
    :host {
      display: block;
      max-height: 60vh;
      padding: 16px;
      overflow-y: auto;
    }
    h2 {
      margin: 0 0 12px;
      font-size: 17px;
    }
    p {
      margin: 0;
    }
  `,
})
export class IntHotelFeeDetailComponent {
  readonly ratePlan = input.required<IntHotelRatePlan>();
  readonly roomData = input.required<IntHotelRoomData>();
  /** The total price with the service fee. Undefined until the fee has loaded. */
  readonly totalFee = input<number>();
  /** The service fee for one room and night. */
  readonly serviceFee = input(0);

  protected readonly groups = computed(() => {
    const { prices = [] } = this.ratePlan();
    const { roomCount } = this.roomData();
    return [{ rows: feeRowsOf({ prices, roomCount, serviceFee: this.serviceFee() }) }];
  });
}
