/*
 * Turns cancellation terms into a short text. `cancellationLabelOf` decides on the wording and on
 * whether there is a table of fees; only then is the text a button, which hands the fees to the
 * parent to show.
 */
import { Component, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { IntHotelCancellationPolicy, IntHotelCancellationTerms } from '../../records';
import { cancellationLabelOf, cancellationTimeFormat } from './cancellation-terms';

/** Shows until when a cancellation is free, or a link to the table of cancellation fees. */
@Component({
  selector: 'app-int-hotel-cancellation',
  imports: [ThrottleClickDirective],
  template: `
    @if (label().hasTable) {
      <button type="button" (throttleClick)="showPolicy.emit(terms().cancellationPolicies ?? [])">
        {{ label().text }}
      </button>
    } @else {
      {{ label().text }}
    }
  `,
  styles: `
    button {
      padding: 12px 0;
      margin: -12px 0;
      border: 0;
      background: none;
      color: var(--mvr-primary-text);
      font: inherit;
    }
  `,
})
export class IntHotelCancellationComponent {
  readonly terms = input.required<IntHotelCancellationTerms>();
  readonly format = input(cancellationTimeFormat);
  /**
   * Emits an empty list if the terms have no fees, so a listener needn't handle undefined.
   */
  readonly showPolicy = output<IntHotelCancellationPolicy[]>();
  /**
   * Computed again when the terms or the format change. Each computation compares the deadline
   * with the time at that moment.
   */
  protected readonly label = computed(() => cancellationLabelOf(this.terms(), this.format()));
}
