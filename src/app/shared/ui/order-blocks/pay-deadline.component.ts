import { Component, input } from '@angular/core';
import { ResetTimePipe } from '@app/shared/format/pipes/reset-time.pipe';

/** Shows how much time is left to pay the order. */
@Component({
  selector: 'app-pay-deadline',
  imports: [ResetTimePipe],
  template: `
    请在<b>{{ seconds() | resetTime }}</b
    >分钟内完成支付，否则订单将被取消
  `,
  styles: `
    :host {
      display: block;
      padding: 8px var(--mvr-gap) 0;
      background: var(--mvr-card);
      color: var(--mvr-text-2);
      font-size: 13px;
      text-align: center;
    }
    b {
      margin-inline: 4px;
      color: var(--mvr-danger-text);
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { role: 'timer' },
})
export class PayDeadlineComponent {
  readonly seconds = input.required<number>();
}
