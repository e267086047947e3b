import { Component, input } from '@angular/core';

/** Number and heading of a step. Used on the pages for requesting a refund or a change. */
@Component({
  selector: 'app-step-head',
  template: `
    <span>{{ number() }}</span>
    <h2><ng-content /></h2>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
      margin-bottom: 4px;
    }
    span {
      width: 20px;
      border-radius: 50%;
      background: var(--mvr-primary-soft);
      color: var(--mvr-primary-text);
      font-size: 12px;
      line-height: 20px;
      text-align: center;
    }
  `,
})
export class StepHeadComponent {
  readonly number = input.required<string>();
}
