/*
 * Shows one paged list of authorisations as cards and connects them to the audition service and
 * the router. Unlike travel approvals, authorisations have no withdrawal here, and no flag for
 * handled lists is passed: each card decides from its own sheet whether to show buttons. The
 * audition service receives the decisions and reports which ids are being decided.
 */
import { Component, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { GrowingRowsComponent } from '@app/shared/ui/growing-rows/growing-rows.component';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { AuthorizationAuditionService } from '../authorization-audition.service';
import type { AuthorizeSheet } from '../records';
import { AuthItemComponent } from './auth-item.component';

@Component({
  selector: 'app-auth-item-list',
  imports: [AuthItemComponent, GrowingRowsComponent, PagedListComponent],
  template: `
    <app-paged-list [list]="list()" empty="empty">
      <app-growing-rows [rows]="list().rows()">
        <ng-template let-sheet>
          <app-auth-item
            [authorizeSheet]="sheet"
            [isManageMode]="isManageMode()"
            [isDeciding]="audition.isDeciding(sheet.id)"
            (opened)="open($event)"
            (reject)="audition.reject($event)"
            (pass)="audition.agree($event)"
          />
        </ng-template>
      </app-growing-rows>
    </app-paged-list>
  `,
})
export class AuthItemListComponent {
  protected readonly audition = inject(AuthorizationAuditionService);
  private readonly router = inject(RouterService);
  readonly list = input.required<PagedList<AuthorizeSheet>>();
  readonly isManageMode = input.required<boolean>();

  /**
   * Passes the id and the mode in the URL: authorisation 5 opens with authorizeId=5 and
   * mode=manage when the user decides on it, and with mode=self for the user's own request.
   */
  protected open({ id: authorizeId }: AuthorizeSheet): void {
    const mode = this.isManageMode() ? 'manage' : 'self';
    void this.router.push('authorization-details', { queryParams: { authorizeId, mode } });
  }
}
