import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { AuthorizeStatus } from '@app/core/constants';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import type { AuthorizeAuditRequest, AuthorizeSheet, SheetPage } from './records';

const base = '/front/v1/authorize/';

@Injectable({ providedIn: 'root' })
export class AuthorizeHttpService {
  private readonly http = inject(ApiHttpClient);

  auditAuthorizeSheet(body: AuthorizeAuditRequest, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}auditAuthorizeSheet`, body, ...extras);
  }
  getAuthorizeSheet(id: string, ...extras: RequestExtras): Observable<AuthorizeSheet> {
    return this.http.post(`${base}getAuthorizeSheet?id=${id}`, undefined, ...extras);
  }
  /** The user's own sheets. */
  getAuthorizeSheetPageList(
    body: {
      pageNumber: number;
      pageSize: number;
      authorizeStatus: AuthorizeStatus[];
    },
    ...extras: RequestExtras
  ): Observable<SheetPage<AuthorizeSheet>> {
    return this.http.post(`${base}getAuthorizeSheetPageList`, body, ...extras);
  }
  /** Sheets of others that wait for the user, or that the user has handled. */
  getAuthorizeSheetToAuditPageList(
    body: {
      pageNumber?: number;
      pageSize: number;
      authorizeSheetHandleStatus: 'WaitHandle' | 'Handled';
    },
    ...extras: RequestExtras
  ): Observable<SheetPage<AuthorizeSheet>> {
    return this.http.post(`${base}getAuthorizeSheetToAuditPageList`, body, ...extras);
  }
}
