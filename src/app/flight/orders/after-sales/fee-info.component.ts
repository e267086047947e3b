import { Component, input } from '@angular/core';
import { RuleLinesPipe } from '@app/shared/format/pipes/rule-lines.pipe';

/** Shows the fare rule about the fee of a refund or change. */
@Component({
  selector: 'fee-info',
  imports: [RuleLinesPipe],
  template: `
    <span>{{ title() }}:</span>
    <span class="mvr-grow">{{ (policyText() | ruleLines) || '按航空公司规定执行' }}</span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
      color: var(--mvr-text-2);
      font-size: 13px;
      line-height: 1.5;
      white-space: pre-line;
    }
  `,
})
export class FeeInfoComponent {
  readonly title = input('退票费');
  readonly policyText = input<string | null>();
}
