import { Component, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from './order-row.component';

export interface OrderContact {
  name?: string;
  /** The masked mobile number. `mobileCiphertext` is needed to reveal it. */
  mobile?: string;
  mobileCiphertext?: string;
  email?: string;
}

/** The contact of an order. Products can put more rows inside this element. */
@Component({
  selector: 'app-order-contact',
  imports: [DesensitizationTextComponent, FormatDatePipe, OrderRowComponent],
  template: `
    <h2>联系人信息</h2>
    <app-order-row label="联系人">{{ contact().name }}</app-order-row>
    <app-order-row label="手机号码">
      <desensitization-text [text]="contact().mobile" [cipherText]="contact().mobileCiphertext" />
    </app-order-row>
    <ng-content />
    @if (contact().email; as email) {
      <app-order-row label="联系邮箱">{{ email }}</app-order-row>
    }
    <app-order-row label="下单时间">{{ placedAt() | formatDate: 'YYYY-MM-DD HH:mm' }}</app-order-row>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'mvr-card' },
})
export class OrderContactComponent {
  readonly contact = input.required<OrderContact>();
  readonly placedAt = input<string>();
}
