/*
 * Turns the reason texts of a booking into pairs of label and text, and lists them below the
 * projected content. The template reads a single computed list, so a new input value updates the
 * rows, and the whole dl with its border is left out when the list is empty.
 */
import { Component, computed, input } from '@angular/core';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import { reasonLabels } from '../../shared/policy-violations';

/** Shows policy violations as projected content, and below them the reasons that the user gave. */
@Component({
  selector: 'app-overrun-card',
  template: `
    <ng-content />
    @if (given().length) {
      <dl>
        @for (reason of given(); track reason.label) {
          <dt>{{ reason.label }}</dt>
          <dd>{{ reason.text }}</dd>
        }
      </dl>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    dl {
      margin: 12px 0 0;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
      font-size: 14px;
    }
    dt {
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
    dd + dt {
      margin-top: 8px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class OverrunCardComponent {
  readonly reasons = input.required<OverrunReasonTexts>();

  /**
   * Keeps this order whatever the input holds, and drops reasons whose text is undefined or empty:
   * if only the discount reason has a text, one row is left. The template tracks rows by label, so
   * the labels must differ.
   */
  protected readonly given = computed(() => {
    const texts = this.reasons();
    return [
      { label: reasonLabels.lowPrice, text: texts.lowPriceReasonText },
      { label: reasonLabels.discount, text: texts.overrunDiscountReasonText },
      { label: reasonLabels.preDays, text: texts.preDaysReasonText },
      { label: reasonLabels.departureTimeLimit, text: texts.departureTimeLimitReasonText },
    ].filter(({ text }) => text);
  });
}
