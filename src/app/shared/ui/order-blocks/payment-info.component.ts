import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { OrderRowComponent } from './order-row.component';

/** Shows how an order is paid and whether it has been paid. */
@Component({
  selector: 'app-payment-info',
  imports: [AsyncPipe, DictValuePipe, OrderRowComponent],
  template: `
    <h2>支付信息</h2>
    <app-order-row label="支付方式">{{ payMode() | dictValue: 'CorpPayMode' | async }}</app-order-row>
    <app-order-row label="付款状态">
      {{ paymentStatus() | dictValue: 'OrderPaymentStatus' | async }}
    </app-order-row>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'mvr-card' },
})
export class PaymentInfoComponent {
  readonly payMode = input<string>();
  readonly paymentStatus = input<string>();
}
