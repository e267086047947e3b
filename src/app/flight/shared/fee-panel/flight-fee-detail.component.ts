import { Component, computed, input } from '@angular/core';
import { FeeGroupsComponent } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { FlightInsuranceProduct } from '../booking-records';
import type { FlightRouteFeeDetail } from '../fees';
import { fillOrderFeeGroups } from './fee-groups';

/** The fees of a booking form, in its sliding panel. */
@Component({
  selector: 'app-flight-fee-detail',
  imports: [FeeGroupsComponent],
  template: `
    <h2>订单明细</h2>
    <app-fee-groups [groups]="groups()" />
  `,
  styleUrl: './fee-panel.scss',
})
export class FlightFeeDetailComponent {
  readonly details = input<readonly FlightRouteFeeDetail[]>([]);
  readonly insurances = input<readonly FlightInsuranceProduct[]>([]);
  readonly serviceFees = input<readonly (number | string)[]>([]);
  readonly isRoundTrip = input(false);
  /**
   * If true, the fee list shows the fares that are printed on the tickets, and subtracts the government
   * discount at the end. If false, it shows the fares that the passengers pay.
   */
  readonly isGpDiscountShown = input(false);

  protected readonly groups = computed(() =>
    fillOrderFeeGroups({
      details: this.details(),
      insurances: this.insurances(),
      serviceFees: this.serviceFees(),
      isRoundTrip: this.isRoundTrip(),
      isGpDiscountShown: this.isGpDiscountShown(),
    }),
  );
}
