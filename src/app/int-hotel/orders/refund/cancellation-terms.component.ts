/*
 * Renders the cancellation terms of a room either as a table of policies or as one line of text. A
 * label computed from the terms and the current time makes that choice, and the template follows
 * its `hasTable` flag.
 */
import { Component, computed, input } from '@angular/core';
import { IntHotelCancellationTableComponent } from '../../shared/cancellation-terms/cancellation-table.component';
import { cancellationLabelOf } from '../../shared/cancellation-terms/cancellation-terms';
import type { IntHotelCancellationTerms } from '../../records';

/** Shows until when a refund is free, or which fees apply. */
@Component({
  selector: 'app-cancellation-terms',
  imports: [IntHotelCancellationTableComponent],
  template: `
    <h2>退订规则</h2>
    @if (label().hasTable) {
      <app-int-hotel-cancellation-table [policies]="terms().cancellationPolicies ?? []" />
    } @else {
      <p>{{ label().text }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 6px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
    }
    app-int-hotel-cancellation-table {
      display: block;
      margin-top: 8px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class CancellationTermsComponent {
  readonly terms = input.required<IntHotelCancellationTerms>();
  /**
   * Passed in rather than read from the clock, so the label uses the same moment as the caller's
   * fee calculation.
   */
  readonly now = input.required<number>();
  /**
   * Computed lazily, because required inputs throw if they are read before they are bound.
   */
  protected readonly label = computed(() => cancellationLabelOf(this.terms(), 'MM月DD日 HH:mm', this.now()));
}
