/*
 * Reads the train order from storage once and shows its fees. The stored order feeds two computed
 * signals: the lists that `feesOf` prepares, and the flag that decides how the template presents
 * them. A page that opens this one has to store the order under `TrainDataKeys.order` first.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { from } from 'rxjs';
import { TrainDataKeys } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { yuanText } from '@app/shared/format/money';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TrainOrder } from '../../order-records';
import { feesOf } from './fee-items';

/** The fee page of a train order: its costs, or the amounts that a refund pays back. */
@Component({
  selector: 'app-train-order-fee-detail',
  imports: [AsyncPipe, InsuranceTypeNamePipe, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="费用详情" />
    <ion-content>
      @for (fees of passengers(); track $index) {
        <section class="mvr-card">
          @if (!isAllEqual()) {
            <h2 class="mvr-between">
              {{ fees.passenger.passengerName }}
              <span class="mvr-note mvr-nowrap">{{ fees.passenger.seatNo }}</span>
            </h2>
          }
          <dl class="mvr-facts">
            @for (item of fees.items; track $index) {
              <dt>
                {{ item.isInsuranceCode ? (item.name | insuranceTypeName | async) : item.name }}
              </dt>
              <dd>
                {{ amountText(item.money) }}
                @if (isAllEqual() && item.count) {
                  <small>x{{ item.count }}</small>
                }
              </dd>
            }
          </dl>
        </section>
      }
    </ion-content>
  `,
  styles: `
    dl {
      margin: 0;
    }
    h2 {
      margin-bottom: 12px;
    }
    small {
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    // The last row is the total.
    dt:last-of-type,
    dd:last-of-type {
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
      color: var(--mvr-text);
      font-weight: 600;
    }
    dd:last-of-type {
      justify-self: stretch;
      margin-inline-start: -16px;
      text-align: end;
      color: var(--mvr-price-text);
    }
  `,
})
export class TrainOrderFeeDetailPage {
  /**
   * The signal is undefined until the storage has answered, so everything derived from it has to
   * cope with a missing order.
   */
  private readonly order = toSignal(from(inject(StorageService).getValue<TrainOrder>(TrainDataKeys.order)));

  /**
   * `feesOf` uses the same flag to cut the result to one list. That list stands for all
   * passengers, so the template hides the name and seat of the first one and shows the counts
   * instead. With separate lists it does the reverse.
   */
  protected readonly isAllEqual = computed(() => this.order()?.allTicketsEqual);
  protected readonly passengers = computed(() => {
    const order = this.order();
    // `feesOf` destructures its argument and would throw for undefined. The empty list leaves the
    // page without cards until the order is there.
    return order ? feesOf(order) : [];
  });

  /** Writes a negative amount as "￥-5" instead of "-￥5". */
  protected amountText(money: number): string {
    // Only the sign moves. A refund of 130 arrives from `feesOf` as -130 and reads "￥-130", while
    // an amount without a minus stays as it is.
    return yuanText(money).replace('-￥', '￥-');
  }
}
