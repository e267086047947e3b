import { Injectable, inject, signal } from '@angular/core';
import { Observable, Subject, map } from 'rxjs';
import { AppConstants } from '@app/core/constants';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { PagedList, numberedPage } from '@app/shared/ui/paged-list/paged-list';
import { ApprovalHttpService } from '../approval-http.service';
import { AuthorizeHttpService } from '../authorize-http.service';
import type { ApprovalSheet, AuthorizeSheet, SheetPage } from '../records';

interface Paging {
  pageNumber: number;
  pageSize: number;
}

/** The four lists of the tab. A list out of sight keeps its rows until it is asked for again. */
@Injectable()
export class SheetListsService {
  private readonly approvals = inject(ApprovalHttpService);
  private readonly authorizations = inject(AuthorizeHttpService);
  private readonly logger = getLogger('ApprovPageComponent');

  private readonly starts = new Subject<void>();
  /** A list starts anew, also when the user tries again after a failure. */
  readonly starts$ = this.starts.asObservable();

  /** Whether the lists hold what the user decides, in place of what the user has filed. */
  readonly isManageMode = signal(false);
  readonly lists = {
    unaudit: this.approvalList(true),
    audited: this.approvalList(false),
    unauth: this.authorizeList(true),
    authed: this.authorizeList(false),
  };

  /** Sheets of one view must never stand under the buttons of the other. */
  show(isManageMode: boolean): void {
    this.isManageMode.set(isManageMode);
    Object.values(this.lists).forEach(list => list.clear());
  }

  /** A decided sheet leaves at once. */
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

  private list<Sheet>(ask: (paging: Paging) => Observable<SheetPage<Sheet>>): PagedList<Sheet> {
    return new PagedList<Sheet>(
      ({ after: pageNumber = 1 }) => {
        if (pageNumber === 1) this.starts.next();
        return ask({ pageNumber, pageSize: AppConstants.defaultPageSize }).pipe(
          map(answer => numberedPage(pageNumber, answer)),
        );
      },
      { onError: error => BusinessErrorHandler.handleError(error, 'getSheets', this.logger), enough: 4 },
    );
  }
}
