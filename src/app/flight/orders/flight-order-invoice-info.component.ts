/*
 * Shows a card with a single button that names the delivery status of the voucher and opens the
 * delivery page. The status comes from the order that the parent passes in and is translated
 * through the `CustomerDistStatus` dictionary. An order without a distribution summary, tracking
 * or status counts as `WaitDist`, so the brackets in the label have a status to show in each case.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import type { FlightOrderDetail } from '../shared/order-records';

/** The delivery status of an order's reimbursement voucher. */
@Component({
  selector: 'app-flight-order-invoice-info',
  imports: [AsyncPipe, DictValuePipe, ThrottleClickDirective],
  template: `
    <h2>发票信息</h2>
    <button type="button" class="mvr-plain-button mvr-between" (throttleClick)="show()">
      <span>
        报销凭证({{
          order().distributionSummary?.distributionTracking?.customerDistStatus || 'WaitDist'
            | dictValue: 'CustomerDistStatus'
            | async
        }})
      </span>
      <span class="link">查看详情</span>
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      width: 100%;
      padding: 0;
      font-size: 14px;
    }
    .link {
      color: var(--mvr-primary-text);
    }
  `,
  host: { class: 'mvr-card' },
})
export class FlightOrderInvoiceInfoComponent {
  private readonly router = inject(RouterService);
  /**
   * Required, because the template reads the order without a check for undefined.
   */
  readonly order = input.required<FlightOrderDetail>();

  protected show(): void {
    // The result of the navigation is dropped on purpose with `void`: nothing here depends on it.
    void this.router.push('distribution-detail', { queryParams: { order: this.order() } });
  }
}
