/*
 * Shows whether a trip needs approval, and if so, the rules and the people who approve.
 * `approvalEnabled` decides between the two views, and `AuditorsComponent` lists the names.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import type { ApprovalPolicy } from '../records';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { AuditorsComponent } from './auditors.component';

/**
 * The looked-up text arrives through `async`, so the second rule shows only its number until then.
 * `showSecond` is not bound, so the arrow appears only if the second step has people.
 */
@Component({
  selector: 'app-approval-rules',
  imports: [AsyncPipe, AuditorsComponent, DictValuePipe],
  template: `
    @if (policy().approvalEnabled) {
      <h3>审批规则</h3>
      <p>1.{{ policy().approvalRequired ? '预订时必须填入出差审批单' : '预订时可以选填出差审批单' }}</p>
      <p>
        2.{{
          policy().approvalStatusRequireInCreateOrder
            | dictValue: 'ApprovalStatusRequireInCreateOrder'
            | async
        }}
      </p>
      <h3>审批人</h3>
      <app-auditors
        [first]="policy().approvalProcess?.firstAuditEmployees"
        [second]="policy().approvalProcess?.secondAuditEmployees"
      />
    } @else {
      <p>不需要审批</p>
    }
  `,
  styleUrl: './rules.scss',
})
export class ApprovalRulesComponent {
  readonly policy = input.required<ApprovalPolicy>();
}
