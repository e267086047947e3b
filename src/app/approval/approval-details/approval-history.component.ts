/*
 * Turns the history entries of a travel approval into steps and hands them to the general flow
 * history component, with the caption and status dictionary for approvals.
 */
import { Component, computed, input } from '@angular/core';
import { FlowHistoryComponent } from '../flow-history/flow-history.component';
import { approvalSteps } from '../flow-history/flow-steps';
import type { ApprovalHistoryEntry } from '../records';

/** The steps of a travel approval so far. */
@Component({
  selector: 'app-approval-history',
  imports: [FlowHistoryComponent],
  template: `<app-flow-history caption="审批流程" dictionary="ApprovalStatus" [steps]="steps()" />`,
})
export class ApprovalHistoryComponent {
  /**
   * The empty default lets the component render before the parent has a history to pass.
   */
  readonly approvalHis = input<readonly ApprovalHistoryEntry[]>([]);
  /**
   * Recomputed when the parent passes a new array. Entries added to the same array in place
   * wouldn't show up.
   */
  protected readonly steps = computed(() => approvalSteps(this.approvalHis()));
}
