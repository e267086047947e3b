/*
 * Derives the fee groups from the order with `orderFeeGroups` and passes them to the shared list,
 * again whenever the order changes.
 */
import { Component, computed, input } from '@angular/core';
import { FeeGroupsComponent } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { FlightOrderDetail } from '../order-records';
import { orderFeeGroups } from './fee-groups';

/** The fees of an order. */
@Component({
  selector: 'app-flight-order-fee-detail',
  imports: [FeeGroupsComponent],
  template: `
    <h2>费用明细</h2>
    <app-fee-groups [groups]="groups()" />
  `,
  styleUrl: './fee-panel.scss',
})
export class FlightOrderFeeDetailComponent {
  /**
   * Required, because `orderFeeGroups` reads the passengers and routes without a case for a
   * missing order.
   */
  readonly detail = input.required<FlightOrderDetail>();
  protected readonly groups = computed(() => orderFeeGroups(this.detail()));
}
