/*
 * Shows the contact person of an order as a card of labels and values, leaving out the mobile
 * number or email if it is empty.
 */
import { Component, input } from '@angular/core';
import type { OrderContactInfo } from '../../shared/order-records';

@Component({
  selector: 'app-order-contact-info',
  template: `
    <h2>联系人信息</h2>
    <dl class="mvr-facts">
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
      margin: 0;
    }
  `,
  host: { class: 'mvr-card', style: 'display: block' },
})
export class OrderContactInfoComponent {
  /**
   * While this is null or undefined, the heading and an empty name row remain.
   */
  readonly contactInfo = input<OrderContactInfo | null>();
}
