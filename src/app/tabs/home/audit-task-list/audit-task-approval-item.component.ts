import { Component, computed, inject, input } from '@angular/core';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import type { ApprovalSheet } from '@app/approval/records';
import { RouterService } from '@app/core/navigation/router.service';
import { dateText } from '@app/shared/format/dates/day-text';
import { AuditCardComponent, AuditCardRow, CardPosition } from './audit-card.component';

@Component({
  selector: 'app-audit-task-approval-item',
  imports: [AuditCardComponent],
  template: `
    <app-audit-card
      kind="审批"
      [rows]="rows()"
      [position]="position()"
      (opened)="open()"
      (agreed)="audition.agree(approval().id)"
      (rejected)="audition.reject(approval().id)"
    />
  `,
})
export class AuditTaskApprovalItemComponent {
  protected readonly audition = inject(ApprovalAuditionService);
  private readonly router = inject(RouterService);
  readonly approval = input.required<ApprovalSheet>();
  readonly position = input.required<CardPosition>();

  protected readonly rows = computed<AuditCardRow[]>(() => {
    const { employees = [], travelReason, routes = [] } = this.approval();
    const times = routes.map(
      route => `${dateText(route.travelDateStart)} 至 ${dateText(route.travelDateEnd)}`,
    );
    return [
      { label: '出差人:', lines: [employees.map(({ name }) => name).join('、')] },
      { label: '出差事由:', lines: [travelReason ?? ''] },
      { label: '出差时间:', lines: times },
    ];
  });

  protected open(): void {
    const queryParams = { approvalId: this.approval().id, mode: 'manage' };
    void this.router.push('approval-details', { queryParams });
  }
}
