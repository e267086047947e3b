/*
 * Shows one amount in a sheet that closes on a tap anywhere in it, because the click listener sits
 * on the host element. The amount comes in through `detail`, and closing goes through the injected
 * function.
 */
import { Component, input } from '@angular/core';
import { injectCloseWindow } from '../alert-window/close-window';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** Shows the total amount paid for an order that has no list of fees. */
@Component({
  selector: 'app-common-fee-detail',
  imports: [YuanPipe],
  template: `
    <h2>费用明细</h2>
    <p class="mvr-between">
      总支付金额
      <span class="mvr-price">{{ detail()?.paymentAmount | yuan }}</span>
    </p>
  `,
  styles: `
    :host {
      padding: 16px 20px calc(20px + var(--mvr-safe-bottom));
      overflow-y: auto;
    }
    h2 {
      margin: 0 0 12px;
      font-size: 17px;
      font-weight: 600;
      text-align: center;
    }
    p {
      min-height: 44px;
      margin: 0;
      font-size: 15px;
    }
    span {
      font-size: 20px;
    }
  `,
  host: { class: 'mvr-sheet', '(click)': 'dismiss()' },
})
export class CommonFeeDetailComponent {
  /**
   * May be missing or null, as may the amount; the pipe then gets an empty value instead of the
   * template failing.
   */
  readonly detail = input<{ readonly paymentAmount?: number | null } | null>();
  private readonly close = injectCloseWindow();

  dismiss(): void {
    void this.close();
  }
}
