import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { AuthorizeStatus } from '@app/core/constants';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { AuthorizeAuditRequest, AuthorizeSheet, SheetPage } from './records';

const base = '/front/v1/authorize/';

@Injectable({ providedIn: 'root' })
export class AuthorizeHttpService {
  private readonly http = inject(ApiHttpClient);

  auditAuthorizeSheet(body: AuthorizeAuditRequest): Observable<unknown> {
    return this.http.post(`${base}auditAuthorizeSheet`, body);
  }
  getAuthorizeSheet(id: string): Observable<AuthorizeSheet> {
    return this.http.post(`${base}getAuthorizeSheet?id=${id}`);
  }
  /** The user's own sheets. */
  getAuthorizeSheetPageList(body: {
    pageNumber: number;
    pageSize: number;
    authorizeStatus: AuthorizeStatus[];
  }): Observable<SheetPage<AuthorizeSheet>> {
    return this.http.post(`${base}getAuthorizeSheetPageList`, body);
  }
  /** Sheets of others that wait for the user, or that the user has handled. */
  getAuthorizeSheetToAuditPageList(body: {
    pageNumber?: number;
    pageSize: number;
    authorizeSheetHandleStatus: 'WaitHandle' | 'Handled';
  }): Observable<SheetPage<AuthorizeSheet>> {
    return this.http.post(`${base}getAuthorizeSheetToAuditPageList`, body);
  }
}
