/*
 * Frames the policy sheet of a product around a record that the parent owns. As long as the record
 * has no value, the body hands the record to `<app-loaded-record>`; afterwards it shows the
 * sections for which the policy has data. Angular creates the projected content even while it
 * isn't displayed, so the parent's template must cope with a policy that is still absent.
 */
import { Component, input, output } from '@angular/core';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { ApprovalRulesComponent } from '../policy-rules/approval-rules.component';
import { AuditorsComponent } from '../policy-rules/auditors.component';
import { PolicySectionComponent } from '../policy-rules/policy-section.component';
import type { ProductTravelPolicy } from '../records';

/**
 * Shows the approval rules, then the content between the tags of `<app-policy-window>`, then the people who
 * are notified of a booking.
 */
@Component({
  selector: 'app-policy-window',
  imports: [
    ApprovalRulesComponent,
    AuditorsComponent,
    LoadedRecordComponent,
    PolicySectionComponent,
    SheetHeadComponent,
  ],
  template: `
    <app-sheet-head text="差旅政策" (leave)="leave.emit()" />
    <div class="body">
      @if (policy().value(); as policy) {
        @if (policy.approvalPolicy; as approval) {
          <app-policy-section title="出差审批" icon="approval-icon">
            <app-approval-rules [policy]="approval" />
          </app-policy-section>
        }
        <ng-content />
        @if (policy.notifyPolicy?.enabled) {
          <app-policy-section title="知会信息" icon="notify">
            <app-auditors label="知会人：" [first]="policy.notifyPolicy?.notifyProcess?.notifierEmployees" />
          </app-policy-section>
        }
      } @else {
        <app-loaded-record [record]="policy()" />
      }
    </div>
  `,
  styleUrl: './policy-window.component.scss',
})
export class PolicyWindowComponent {
  /**
   * The product's own configuration is `unknown` because this window reads only the approval and
   * notification blocks, which the policies of all products share.
   */
  readonly policy = input.required<LoadedRecord<ProductTravelPolicy<unknown>>>();
  /**
   * Passes on the event of the sheet head. Nothing closes here, so the parent has to react.
   */
  readonly leave = output<void>();
}
