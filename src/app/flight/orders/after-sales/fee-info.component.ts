import { Component, input } from '@angular/core';
import { RuleLinesPipe } from '@app/shared/format/pipes/rule-lines.pipe';

/** Shows the fare rule about the fee of a refund or change. */
@Component({
  selector: 'fee-info',
  imports: [RuleLinesPipe],
  template: `
    {{ title() }}:
    <div>{{ (policyText() | ruleLines) || '按航空公司规定执行' }}</div>
  `,
  styles: `
    :host {
      display: block;
      color: var(--mvr-text-2);
      font-size: 13px;
      line-height: 1.5;
    }
    div {
      white-space: pre-line;
    }
  `,
})
export class FeeInfoComponent {
  readonly title = input('退票费');
  readonly policyText = input<string | null>();
}
