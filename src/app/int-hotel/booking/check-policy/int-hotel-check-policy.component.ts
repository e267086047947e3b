/*
 * Shows the cancellation rules of a rate plan, followed by the arrival and departure rules of the
 * hotel. Both parts are derived from the inputs, so they follow when another plan or hotel is
 * passed in. The label decides between a table and a single line of text.
 */
import { Component, computed, input } from '@angular/core';
import { IntHotelCancellationTableComponent } from '../../shared/cancellation-terms/cancellation-table.component';
import { cancellationLabelOf } from '../../shared/cancellation-terms/cancellation-terms';
import type { IntHotelDetail, IntHotelRatePlan } from '../../records';

/** The cancellation terms, and the check-in and check-out times. */
@Component({
  selector: 'app-int-hotel-check-policy',
  imports: [IntHotelCancellationTableComponent],
  template: `
    <h2 class="mvr-title">退订政策</h2>
    @if (label().hasTable) {
      <app-int-hotel-cancellation-table [policies]="ratePlan().cancellationPolicies ?? []" />
    } @else {
      <p>{{ label().text }}</p>
    }
    @if (times().length) {
      <h2 class="mvr-title">入离时间</h2>
      @for (policy of times(); track $index) {
        <div [innerHTML]="policy.descriptionCn"></div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: 14px;
      line-height: 1.6;
      overflow-wrap: anywhere;
    }
    h2 {
      margin: 0 0 8px;
    }
    :not(h2) + h2 {
      margin-top: 16px;
    }
    p {
      margin: 0;
    }
  `,
  host: { class: 'mvr-card' },
})
export class IntHotelCheckPolicyComponent {
  readonly ratePlan = input.required<IntHotelRatePlan>();
  /**
   * Optional: without it the section on times is left out and the cancellation terms still show.
   */
  readonly detail = input<IntHotelDetail>();
  protected readonly label = computed(() => cancellationLabelOf(this.ratePlan()));
  /**
   * A missing hotel or policy list becomes an empty array, so the template can read its length.
   */
  protected readonly times = computed(() =>
    (this.detail()?.policies ?? []).filter(({ policyType }) => policyType === 'CheckInOut'),
  );
}
