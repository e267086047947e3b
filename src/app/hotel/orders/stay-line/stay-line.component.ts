import { Component, input } from '@angular/core';

/** The first and the last day of a stay, with its nights between them; hotels abroad name the local time. */
@Component({
  selector: 'app-stay-line',
  template: `
    <span>
      <small>{{ fromLabel() }}</small>
      {{ from() }}
    </span>
    <span class="nights">{{ nights() }}</span>
    <span>
      <small>{{ toLabel() }}</small>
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
    }
    small {
      display: block;
      margin-bottom: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-weight: 400;
    }
    .nights {
      flex: none;
      padding: 2px 10px;
      border: 1px solid var(--mvr-line);
      border-radius: 12px;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-weight: 400;
    }
  `,
})
export class StayLineComponent {
  readonly from = input.required<string>();
  readonly to = input.required<string>();
  readonly nights = input.required<string>();
  readonly fromLabel = input('入住');
  readonly toLabel = input('离店');
}
