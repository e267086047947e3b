import { Component, computed, inject, input } from '@angular/core';
import { AuthorizationAuditionService } from '@app/approval/authorization-audition.service';
import type { AuthorizeSheet } from '@app/approval/records';
import { RouterService } from '@app/core/navigation/router.service';
import { dateText } from '@app/shared/format/dates/day-text';
import { AuditCardComponent, AuditCardRow, CardPosition } from './audit-card.component';

@Component({
  selector: 'app-audit-task-authorize-item',
  imports: [AuditCardComponent],
  template: `
    <app-audit-card
      kind="授权"
      [rows]="rows()"
      [position]="position()"
      (opened)="open()"
      (agreed)="audition.agree(authorize().id)"
      (rejected)="audition.reject(authorize().id)"
    />
  `,
})
export class AuditTaskAuthorizeItemComponent {
  protected readonly audition = inject(AuthorizationAuditionService);
  private readonly router = inject(RouterService);
  readonly authorize = input.required<AuthorizeSheet>();
  readonly position = input.required<CardPosition>();

  protected readonly rows = computed<AuditCardRow[]>(() => {
    const { travellerName, travelDate, createTime } = this.authorize();
    return [
      { label: '出差人:', lines: [travellerName ?? ''] },
      { label: '出发时间:', lines: [dateText(travelDate)] },
      { label: '创建时间:', lines: [dateText(createTime, 'YYYY-MM-DD HH:mm')] },
    ];
  });

  protected open(): void {
    const queryParams = { authorizeId: this.authorize().id, mode: 'manage' };
    void this.router.push('authorization-details', { queryParams });
  }
}
