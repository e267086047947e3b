/*
 * Shows a travel approval as a card on which the user can decide or open the details. The buttons
 * pass the whole sheet to `audition` and are disabled while its `isDeciding` returns true for the
 * sheet's id. The card itself keeps no state about the decision.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import type { ApprovalSheet } from '@app/approval/records';
import { AuditButtonsComponent } from '@app/approval/sheet-card/audit-buttons.component';
import { SheetCardComponent, SheetCardRow } from '@app/approval/sheet-card/sheet-card.component';
import { legTexts, travellersOf } from '@app/approval/sheet-texts';
import { RouterService } from '@app/core/navigation/router.service';

@Component({
  selector: 'app-audit-task-approval-item',
  imports: [AuditButtonsComponent, SheetCardComponent],
  template: `
    <app-sheet-card [rows]="rows()" (opened)="open()">
      <span class="mvr-tag" corner>审批</span>
      <app-audit-buttons
        [disabled]="audition.isDeciding(approval().id)"
        (agreed)="audition.agree(approval())"
        (rejected)="audition.reject(approval())"
      />
    </app-sheet-card>
  `,
  styleUrl: './audit-task-item.scss',
})
export class AuditTaskApprovalItemComponent {
  protected readonly audition = inject(ApprovalAuditionService);
  private readonly router = inject(RouterService);
  readonly approval = input.required<ApprovalSheet>();

  /**
   * Computed anew when `approval` changes. A missing reason gives an empty line, so its label
   * stays.
   */
  protected readonly rows = computed<SheetCardRow[]>(() => [
    { label: '出差人:', lines: [travellersOf(this.approval())] },
    { label: '出差事由:', lines: [this.approval().travelReason ?? ''] },
    { label: '出差时间:', lines: legTexts(this.approval()).dates },
  ]);

  /**
   * Hands over the id, not the sheet itself, together with the mode "manage".
   */
  protected open(): void {
    const queryParams = { approvalId: this.approval().id, mode: 'manage' };
    void this.router.push('approval-details', { queryParams });
  }
}
