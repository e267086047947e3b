/*
 * Shows the name, mobile number and email of an order's contact as a two-column list in a card.
 */
import { Component, input } from '@angular/core';
import type { OrderContactInfo } from '../order-records';

@Component({
  selector: 'app-order-contact-info',
  template: `
    <h2>联系人信息</h2>
    <dl>
      <dt>联系人</dt>
      <dd>{{ contactInfo()?.name }}</dd>
      @if (contactInfo()?.mobile; as mobile) {
        <dt>手机号码</dt>
        <dd>{{ mobile }}</dd>
      }
      @if (contactInfo()?.email; as email) {
        <dt>邮箱</dt>
        <dd>{{ email }}</dd>
      }
    </dl>
  `,
  styles: `
    h2 {
      margin: 0 0 8px;
    }
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      gap: 8px 16px;
      margin: 0;
    }
    dt {
      color: var(--mvr-text-2);
    }
    dd {
      margin: 0;
      text-align: end;
      overflow-wrap: anywhere;
    }
  `,
  host: { class: 'mvr-card', style: 'display: block' },
})
export class OrderContactInfoComponent {
  /**
   * May be null or missing, for instance before the order is loaded. The card and the name's label
   * then still appear, while the rows for mobile and email are left out, as they are for empty
   * texts.
   */
  readonly contactInfo = input<OrderContactInfo | null>();
}
