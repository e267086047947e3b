/*
 * Shows the authorisation rule and the people who authorise violations, or that no authorisation
 * is needed. A missing policy counts as the latter.
 */
import { Component, computed, input } from '@angular/core';
import { overrunPolicyOptions } from '../overrun-policy-options';
import type { AuthorizePolicy } from '../records';
import { AuditorsComponent } from './auditors.component';

/**
 * With `showSecond` set to true, the arrow appears even if nobody is listed for the second step.
 */
@Component({
  selector: 'app-authorize-rules',
  imports: [AuditorsComponent],
  template: `
    @if (policy()?.authorizeEnabled) {
      <p>授权规则：{{ rule() }}</p>
      <app-auditors
        label="超标授权人："
        [first]="policy()?.authorizeProcess?.firstAuditEmployees"
        [second]="policy()?.authorizeProcess?.secondAuditEmployees"
        [showSecond]="true"
      />
    } @else {
      <p>不需要授权</p>
    }
  `,
  styleUrl: './rules.scss',
})
export class AuthorizeRulesComponent {
  readonly policy = input<AuthorizePolicy>();
  protected readonly rule = computed(() => {
    const option = this.policy()?.overrunPolicyOption;
    // Without an option the text is empty, and the line ends after its colon.
    return option ? overrunPolicyOptions[option] : '';
  });
}
