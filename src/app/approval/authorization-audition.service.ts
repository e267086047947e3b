/*
 * Fits the decision handling of RequestDecisionService to authorisation sheets. It supplies the
 * wording for the messages, the function that gives a sheet its subject text, and the request that
 * sends a decision.
 */
import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { AuthorizeHttpService } from './authorize-http.service';
import type { AuthorizeAuditRequest, AuthorizeSheet } from './records';
import { RequestDecisionService } from './request-decision.service';
import { authorizationSubject } from './sheet-texts';

/** Sends the user's decisions on orders that violate the travel policy. */
@Injectable({ providedIn: 'root' })
export class AuthorizationAuditionService extends RequestDecisionService<AuthorizeSheet> {
  private readonly http = inject(AuthorizeHttpService);

  constructor() {
    super('AuthorizationAuditionService', { sheet: '授权单', pass: '通过' });
  }

  protected readonly subjectOf = authorizationSubject;

  protected sendDecision(
    authorizeSheetId: string,
    decision: Omit<AuthorizeAuditRequest, 'authorizeSheetId'>,
  ): Observable<unknown> {
    // The id and the decision travel in one flat request body. The decision's type leaves out
    // authorizeSheetId, so the spread is not expected to replace the id.
    return this.http.auditAuthorizeSheet({ authorizeSheetId, ...decision });
  }
}
