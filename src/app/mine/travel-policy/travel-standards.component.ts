/*
 * Splits one travel policy into the configurations for flights and hotels, which the template then
 * shows.
 */
import { Component, computed, input } from '@angular/core';
import type { ClusteredTravelPolicy } from '@app/policy/records';
import { FlightStandardComponent } from '@app/policy/policy-rules/flight-standard.component';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** Shows the travel policy for domestic flights and hotels. */
@Component({
  selector: 'app-travel-standards',
  imports: [FlightStandardComponent, PlainYuanPipe],
  templateUrl: './travel-standards.component.html',
  styleUrl: '../../policy/policy-rules/standards.scss',
})
export class TravelStandardsComponent {
  readonly policy = input.required<NonNullable<ClusteredTravelPolicy['travelPolicy']>>();

  /**
   * Undefined if the policy has no domestic flight part, so a reader has to cope with a missing
   * configuration. It follows every change of `policy`.
   */
  protected readonly flight = computed(() => this.policy().domesticFlightPolicy?.policyConfig);
  protected readonly hotel = computed(() => this.policy().domesticHotelPolicy?.policyConfig);
}
