import { Injectable, inject, signal } from '@angular/core';
import { Observable, Subject, map } from 'rxjs';
import { AppConstants } from '@app/core/constants';
import { PagedList, numberedPage } from '@app/shared/ui/paged-list/paged-list';
import { ApprovalHttpService } from '../approval-http.service';
import { AuthorizeHttpService } from '../authorize-http.service';
import type { ApprovalSheet, AuthorizeSheet, SheetPage } from '../records';

interface Paging {
  pageNumber: number;
  pageSize: number;
}

/**
 * The four lists of the approval tab: travel approvals and authorisations, each waiting or decided. One list
 * is visible at a time; the others keep their rows until they are loaded again.
 */
@Injectable()
export class SheetListsService {
  private readonly approvals = inject(ApprovalHttpService);
  private readonly authorizations = inject(AuthorizeHttpService);

  private readonly starts = new Subject<void>();
  /** Emits each time a list starts to load its first page, also for a refresh or a retry. */
  readonly starts$ = this.starts.asObservable();

  /**
   * True while the lists show what the user decides on, false while they show the user's own requests for
   * approval.
   */
  readonly isManageMode = signal(false);
  readonly lists = {
    unaudit: this.approvalList(true),
    audited: this.approvalList(false),
    unauth: this.authorizeList(true),
    authed: this.authorizeList(false),
  };

  /**
   * Switches between the user's own requests for approval and those of others. Clears all lists, so that the
   * user's own requests never appear with the buttons for decisions.
   */
  show(isManageMode: boolean): void {
    this.isManageMode.set(isManageMode);
    Object.values(this.lists).forEach(list => list.clear());
  }

  /** Removes a travel approval or authorisation from the lists as soon as the user has decided on it. */
  remove(id: string): void {
    const isOther = (sheet: { id: string }) => sheet.id !== id;
    this.lists.unaudit.update(sheets => sheets.filter(isOther));
    this.lists.unauth.update(sheets => sheets.filter(isOther));
  }

  private approvalList(isWaiting: boolean): PagedList<ApprovalSheet> {
    return this.list(paging =>
      this.isManageMode()
        ? this.approvals.getApprovalToAuditPageList({ ...paging, waitingAudited: isWaiting })
        : this.approvals.getApprovalPageList({
            ...paging,
            approvalStatusList: isWaiting ? ['WaitApproval'] : ['Passed', 'Rejected'],
          }),
    );
  }

  private authorizeList(isWaiting: boolean): PagedList<AuthorizeSheet> {
    return this.list(paging =>
      this.isManageMode()
        ? this.authorizations.getAuthorizeSheetToAuditPageList({
            ...paging,
            authorizeSheetHandleStatus: isWaiting ? 'WaitHandle' : 'Handled',
          })
        : this.authorizations.getAuthorizeSheetPageList({
            ...paging,
            authorizeStatus: isWaiting ? ['WaitAuthorize'] : ['Passed', 'Rejected'],
          }),
    );
  }

  private list<Sheet>(loadPage: (paging: Paging) => Observable<SheetPage<Sheet>>): PagedList<Sheet> {
    return new PagedList<Sheet>(({ after: pageNumber = 1 }) => {
      if (pageNumber === 1) this.starts.next();
      return loadPage({ pageNumber, pageSize: AppConstants.defaultPageSize }).pipe(
        map(answer => numberedPage(pageNumber, answer)),
      );
    });
  }
}
