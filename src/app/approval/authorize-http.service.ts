import { Injectable } from '@angular/core';
import type { AuthorizeStatus } from '@app/core/constants';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AuthorizeAuditRequest, AuthorizeSheet, SheetPage } from './records';

const base = '/front/v1/authorize/';

interface Paged {
  pageNumber?: number;
  pageSize: number;
}

@Injectable({ providedIn: 'root' })
export class AuthorizeHttpService {
  readonly auditAuthorizeSheet = endpoint<unknown, AuthorizeAuditRequest>(`${base}auditAuthorizeSheet`);
  readonly getAuthorizeSheet = endpointWith<AuthorizeSheet>(`${base}getAuthorizeSheet?id=`);
  /** The user's own sheets. */
  readonly getAuthorizeSheetPageList = endpoint<
    SheetPage<AuthorizeSheet>,
    Paged & { authorizeStatus: AuthorizeStatus[] }
  >(`${base}getAuthorizeSheetPageList`);
  /** Sheets of others that wait for the user, or that the user has handled. */
  readonly getAuthorizeSheetToAuditPageList = endpoint<
    SheetPage<AuthorizeSheet>,
    Paged & { authorizeSheetHandleStatus: 'WaitHandle' | 'Handled' }
  >(`${base}getAuthorizeSheetToAuditPageList`);
}
