/*
 * Declares the typed requests for authorisation sheets: deciding on one, loading one by its id,
 * and loading two kinds of pages.
 */
import { Injectable } from '@angular/core';
import type { AuthorizeStatus } from '@app/core/constants';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AuthorizeAuditRequest, AuthorizeSheet, SheetPage } from './records';

/**
 * Ends with a slash because the endpoint names are appended directly.
 */
const base = '/front/v1/authorize/';

/**
 * What both page requests share. Each adds its own filter: a list of statuses, or a single
 * handling state.
 */
interface Paged {
  pageNumber?: number;
  pageSize: number;
}

@Injectable({ providedIn: 'root' })
export class AuthorizeHttpService {
  readonly auditAuthorizeSheet = endpoint<unknown, AuthorizeAuditRequest>(`${base}auditAuthorizeSheet`);
  readonly getAuthorizeSheet = endpointWith<AuthorizeSheet>(`${base}getAuthorizeSheet?id=`);
  /** The authorisations of the user's own orders. */
  readonly getAuthorizeSheetPageList = endpoint<
    SheetPage<AuthorizeSheet>,
    Paged & { authorizeStatus: AuthorizeStatus[] }
  >(`${base}getAuthorizeSheetPageList`);
  /** Authorisations that wait for the user's decision, or that the user has decided. */
  readonly getAuthorizeSheetToAuditPageList = endpoint<
    SheetPage<AuthorizeSheet>,
    Paged & { authorizeSheetHandleStatus: 'WaitHandle' | 'Handled' }
  >(`${base}getAuthorizeSheetToAuditPageList`);
}
