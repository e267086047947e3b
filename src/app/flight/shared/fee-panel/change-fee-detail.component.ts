import { Component, computed, input } from '@angular/core';
import { FeeGroupsComponent } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { FlightInsuranceProduct } from '../booking-records';
import type { ChangeBalances } from '../change-fees';
import { changeFeeGroups } from './fee-groups';

/** The fees of a ticket change, in the sliding panel of the change page. */
@Component({
  selector: 'app-change-fee-detail',
  imports: [FeeGroupsComponent],
  template: `
    <h2>费用明细</h2>
    <app-fee-groups [groups]="groups()" />
  `,
  styleUrl: './fee-panel.scss',
})
export class ChangeFeeDetailComponent {
  readonly details = input<ChangeBalances>({});
  readonly passengerAmount = input<ReadonlyMap<string, number>>(new Map());
  readonly insurances = input<readonly FlightInsuranceProduct[]>([]);
  /** The service fee is charged and shown only on business trips. */
  readonly isOnBusiness = input(true);

  protected readonly groups = computed(() =>
    changeFeeGroups(this.details(), this.passengerAmount(), this.insurances(), this.isOnBusiness()),
  );
}
