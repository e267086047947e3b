/*
 * Derives the flight and hotel standards from one required policy input; the computed signals
 * follow whenever the parent passes another policy.
 */
import { Component, computed, input } from '@angular/core';
import type { ClusteredTravelPolicy } from '@app/policy/records';
import { flightRules } from '@app/policy/policy-rules/flight-rules';

/** The organisation's standards for domestic flights and hotels. */
@Component({
  selector: 'app-travel-standards',
  templateUrl: './travel-standards.component.html',
  styleUrl: './travel-standards.component.scss',
})
export class TravelStandardsComponent {
  readonly policy = input.required<NonNullable<ClusteredTravelPolicy['travelPolicy']>>();

  protected readonly flight = computed(() => this.policy().domesticFlightPolicy?.policyConfig);
  /**
   * Without a domestic flight policy, `flight` is undefined. `flightRules` then gets an empty
   * object, so it needs no check for undefined.
   */
  protected readonly flightRules = computed(() => flightRules(this.flight() ?? {}));
  protected readonly hotel = computed(() => this.policy().domesticHotelPolicy?.policyConfig);
}
