import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CommonInfoService } from '@app/core/common/common-info.service';

/** What a paid order still waits for; else whom to call. */
@Component({
  selector: 'app-order-next-steps',
  template: `
    @if (tips()?.length) {
      <p>订单已支付成功，需完成以下流程后确认订单：</p>
      @for (tip of tips(); track $index) {
        <p>{{ tip }}</p>
      }
    } @else {
      @if (notice()) {
        <p>{{ notice() }}</p>
      }
      @if (serviceNumber(); as number) {
        <p>
          客服电话:<span class="mvr-nowrap">{{ number }}</span>
        </p>
      }
    }
  `,
  styles: `
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
    }
  `,
})
export class OrderNextStepsComponent {
  readonly tips = input<readonly string[]>();
  readonly notice = input<string>();
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
}
