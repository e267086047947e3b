/*
 * Shows one paged list of travel approvals as cards and acts on what the cards emit. The parent
 * owns the list and chooses the mode; both are passed in as inputs. Decisions and withdrawals go
 * to the audition service, which also tells for each id whether its buttons must be disabled. A
 * tap on a card leads to the router instead.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { GrowingRowsComponent } from '@app/shared/ui/growing-rows/growing-rows.component';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { ApprovalAuditionService } from '../approval-audition.service';
import type { ApprovalSheet } from '../records';
import { ApprovalItemComponent } from './approval-item.component';

@Component({
  selector: 'app-approval-item-list',
  imports: [ApprovalItemComponent, GrowingRowsComponent, PagedListComponent],
  template: `
    <app-paged-list [list]="list()" empty="empty">
      <app-growing-rows [rows]="list().rows()">
        <ng-template let-approval>
          <app-approval-item
            [approval]="approval"
            [isManageMode]="isManageMode()"
            [isHandled]="isHandled()"
            [isDeciding]="audition.isDeciding(approval.id)"
            (opened)="open($event)"
            (cancel)="audition.cancel($event)"
            (reject)="audition.reject($event)"
            (pass)="audition.agree($event)"
          />
        </ng-template>
      </app-growing-rows>
    </app-paged-list>
  `,
})
export class ApprovalItemListComponent {
  /**
   * Not private, because the template calls it directly for each card.
   */
  protected readonly audition = inject(ApprovalAuditionService);
  private readonly router = inject(RouterService);
  readonly list = input.required<PagedList<ApprovalSheet>>();
  readonly isManageMode = input.required<boolean>();
  /** Whether the user has already decided on these travel approvals. */
  readonly isHandled = input(false, { transform: booleanAttribute });

  /**
   * The details page learns from the URL which buttons may apply: approval 7 opens with
   * approvalId=7 and mode=manage in the decision lists, and with mode=self among the user's own
   * requests.
   */
  protected open({ id: approvalId }: ApprovalSheet): void {
    const mode = this.isManageMode() ? 'manage' : 'self';
    void this.router.push('approval-details', { queryParams: { approvalId, mode } });
  }
}
