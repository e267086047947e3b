import { Component, computed, input } from '@angular/core';
import { OrderOperation } from '@app/core/constants';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { FlightOperationParams, FlightOrderDetail } from '../../shared/order-records';
import { FeeInfoComponent } from './fee-info.component';
import { OrderRouteComponent } from './order-route.component';
import { refundFee } from './refund';
import { ruleOf } from './selection';

/** Shows which routes of an order the user refunds or changes, and the fee. */
@Component({
  selector: 'app-operation-cost',
  imports: [FeeInfoComponent, OrderRouteComponent, YuanPipe],
  template: `
    @for (route of params().routes; track $index) {
      <order-route
        [route]="route"
        [isReturn]="params().routeIndexs[$index] === 1"
        [isRoundTrip]="params().order.routes.length > 1"
      />
      <fee-info [title]="title()" [policyText]="ruleOf(route, params().operation)" />
    }
    @if (fee(); as fee) {
      <p class="mvr-between">
        {{ params().ticketIds.split(',').length }}张客票退票费合计
        <strong class="mvr-price">{{ fee | yuan }}</strong>
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    fee-info {
      margin: 8px 0 16px;
    }
    fee-info:last-child {
      margin-bottom: 0;
    }
    p {
      margin: 0;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
    strong {
      font-size: 20px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class OperationCostComponent {
  readonly params = input.required<FlightOperationParams>();
  /** The reloaded order, if its fees have changed since the user chose the tickets. */
  readonly renewed = input<FlightOrderDetail>();

  private readonly isRefund = computed(() => this.params().operation === OrderOperation.returnOrder);
  protected readonly title = computed(() => (this.isRefund() ? '退票费' : '改签费'));
  protected readonly ruleOf = ruleOf;
  /**
   * The refund fee. False for a change, whose price is only known when the user has chosen the new flight.
   */
  protected readonly fee = computed(
    () => this.isRefund() && refundFee(this.renewed() ?? this.params().order, this.params().ticketIds),
  );
}
