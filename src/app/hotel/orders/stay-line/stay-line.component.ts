import { Component, booleanAttribute, input } from '@angular/core';

/** Shows check-in, check-out and the number of nights. */
@Component({
  selector: 'app-stay-line',
  template: `
    <span>
      @if (hasLabels()) {
        <small>入住</small>
      }
      {{ from() }}
    </span>
    <span class="between">
      <span class="nights">{{ nights() }}</span>
      @if (isAbroad()) {
        <small>当地时间</small>
      }
    </span>
    <span>
      @if (hasLabels()) {
        <small>离店</small>
      }
      {{ to() }}
    </span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 8px;
      font-size: 15px;
      font-weight: 500;
      font-variant-numeric: tabular-nums;
      // With large text, a line breaks only between the date and the weekday.
      word-break: keep-all;
      text-wrap: wrap;
    }
    small {
      display: block;
      margin-bottom: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-weight: 400;
    }
    .between {
      flex: none;
      text-align: center;
    }
    .nights {
      display: inline-block;
      padding: 2px 10px;
      border: 1px solid var(--mvr-line);
      border-radius: 12px;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-weight: 400;

      + small {
        margin: 2px 0 0;
      }
    }
  `,
})
export class StayLineComponent {
  readonly from = input.required<string>();
  readonly to = input.required<string>();
  readonly nights = input.required<string>();
  /** False where users choose the nights to refund: with labels, they would enter their new stay. */
  readonly hasLabels = input(true);
  /** Adds the note that the dates are in the hotel's local time. */
  readonly isAbroad = input(false, { transform: booleanAttribute });
}
