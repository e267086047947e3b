/*
 * Shows an authorization sheet as a card with buttons to agree or reject. `rows` derives the texts
 * from the `authorize` input, while decisions go to `audition` and a tap on the card goes to the
 * router. The buttons are disabled while `isDeciding` returns true for the id of this sheet.
 */
import { Component, computed, inject, input } from '@angular/core';
import { AuthorizationAuditionService } from '@app/approval/authorization-audition.service';
import type { AuthorizeSheet } from '@app/approval/records';
import { AuditButtonsComponent } from '@app/approval/sheet-card/audit-buttons.component';
import { SheetCardComponent, SheetCardRow } from '@app/approval/sheet-card/sheet-card.component';
import { RouterService } from '@app/core/navigation/router.service';
import { dateText } from '@app/shared/format/dates/day-text';

@Component({
  selector: 'app-audit-task-authorize-item',
  imports: [AuditButtonsComponent, SheetCardComponent],
  template: `
    <app-sheet-card [rows]="rows()" (opened)="open()">
      <span class="mvr-tag" corner>授权</span>
      <app-audit-buttons
        [disabled]="audition.isDeciding(authorize().id)"
        (agreed)="audition.agree(authorize())"
        (rejected)="audition.reject(authorize())"
      />
    </app-sheet-card>
  `,
  styleUrl: './audit-task-item.scss',
})
export class AuditTaskAuthorizeItemComponent {
  protected readonly audition = inject(AuthorizationAuditionService);
  private readonly router = inject(RouterService);
  readonly authorize = input.required<AuthorizeSheet>();

  protected readonly rows = computed<SheetCardRow[]>(() => {
    // Reading the input inside `computed` keeps the rows in step with a new sheet.
    const { travellerName, travelDate, createTime } = this.authorize();
    // An absent name becomes an empty text, since `lines` takes strings. Only the creation time
    // asks for hours and minutes; the departure uses the default format of `dateText`.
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
