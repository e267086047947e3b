import { Injectable, inject } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  Observable,
  ReplaySubject,
  catchError,
  combineLatest,
  map,
  of,
  switchMap,
  tap,
} from 'rxjs';
import { allRows } from '@app/core/http/all-rows';
import { isLoadingSilently } from '@app/core/http/load-silently';
import { shareBriefly } from '@app/core/http/share-briefly';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange, takeUntilUserChange } from '@app/core/session/user-state';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { approvalListsFor, waitingIn } from './approval/approval-lists';
import { ApprovalHttpService } from './approval-http.service';
import { AuthorizationAuditionService } from './authorization-audition.service';
import { isCreatedBy } from './created-approval';
import type { ApprovalAuditRequest, ApprovalSheet, CreateApprovalRequest, ToAuditNumber } from './records';
import { RequestDecisionService } from './request-decision.service';
import { approvalSubject } from './sheet-texts';

const loggerName = 'ApprovalAuditionService';

/**
 * Sends the user's decisions on travel approvals. Also counts the travel approvals and authorisations that
 * wait for the user.
 */
@Injectable({ providedIn: 'root' })
export class ApprovalAuditionService extends RequestDecisionService<ApprovalSheet> {
  private readonly http = inject(ApprovalHttpService);
  private readonly log = getLogger(loggerName);
  private readonly takeUntilUserChange = takeUntilUserChange();
  private readonly policy = inject(CorpPolicyService);
  private readonly waiting = new BehaviorSubject<ToAuditNumber | undefined>(undefined);
  private readonly badge = new ReplaySubject<number>(1);
  private fetchedTotal = 0;
  private numbers$ = this.loadNumbers();

  constructor() {
    super(loggerName, { sheet: '审批单', pass: '同意' });
    // `numbers$` emits how many travel approvals and authorisations wait for the user's decision. Replace it
    // after each decision on an authorisation, so that the next page that shows these numbers requests them
    // anew.
    inject(AuthorizationAuditionService)
      .watchRefresh()
      .subscribe(() => (this.numbers$ = this.loadNumbers()));
    // The new user or identity has other travel approvals and authorisations to decide, so count them anew.
    onUserChange(() => {
      this.fetchedTotal = 0;
      this.numbers$ = this.loadNumbers();
      this.waiting.next(undefined);
    });
    this.waiting
      .pipe(switchMap(numbers => (numbers ? this.totalOf(numbers) : of(0))))
      .subscribe(total => this.updateTotalUnAuditNumber(total));
  }

  updateTotalUnAuditNumber(total: number): void {
    this.badge.next(total);
  }

  /**
   * Updates the number on the approval tab. Called by pages that know how many travel approvals and
   * authorisations wait for the user.
   */
  setWaiting(numbers: ToAuditNumber): void {
    this.waiting.next(numbers);
  }

  watchTotalUnAuditNumber(): Observable<number> {
    if (!this.fetchedTotal) {
      this.getApprovalAndAuthorizeToAuditNumber().subscribe(answer => {
        this.fetchedTotal = (answer.approvalToAuditNum ?? 0) + (answer.authorizeToAuditNum ?? 0);
      });
    }
    return this.badge.asObservable();
  }

  /**
   * Emits how many travel approvals and authorisations wait for the user. If the request fails, both numbers
   * are 0. Within `loadSilently`, it then emits nothing, and the pages keep their numbers.
   */
  getApprovalAndAuthorizeToAuditNumber(): Observable<ToAuditNumber> {
    const none: ToAuditNumber = { approvalToAuditNum: 0, authorizeToAuditNum: 0 };
    return this.numbers$.pipe(
      map(numbers => numbers ?? none),
      catchError((error: unknown) => {
        this.log.warn('getApprovalAndAuthorizeToAuditNumber', error);
        return isLoadingSilently() ? EMPTY : of(none);
      }),
      this.takeUntilUserChange(),
      tap(numbers => this.setWaiting(numbers)),
    );
  }

  override refreshAfterAudit(id?: string): void {
    this.numbers$ = this.loadNumbers();
    super.refreshAfterAudit(id);
  }

  cancel(approval: ApprovalSheet): void {
    void this.alert.showAlertWithCustomOptions({
      subHeader: this.subjectOf(approval),
      message: '撤销后流程将结束，确定撤销吗？',
      okCallback: () => this.sendCancelRequest(approval.id),
    });
  }

  sendCancelRequest(approvalId: string): void {
    this.run(this.http.cancelApproval(approvalId), approvalId, '审批单已撤销!', 'onCancel');
  }

  create(request: CreateApprovalRequest): Observable<unknown> {
    return this.http.createApprovalRequest(request).pipe(tap(() => this.refreshAfterAudit()));
  }

  /** Whether a travel approval for the same trip, reason and travellers already waits for a decision. */
  isFiled(request: CreateApprovalRequest): Observable<boolean> {
    return allRows(page =>
      this.http.getApprovalPageList({ ...page, approvalStatusList: ['WaitApproval'] }),
    ).pipe(map(sheets => sheets.some(sheet => isCreatedBy(sheet, request))));
  }

  /**
   * Adds up the numbers of waiting travel approvals and authorisations. Leaves out what the organisation
   * doesn't use, because the approval tab doesn't show it.
   */
  private totalOf(numbers: ToAuditNumber): Observable<number> {
    return combineLatest([this.policy.isApprovalMenuAvailable(), this.policy.checkAuthorizeEnabled()]).pipe(
      map(([hasApproval, hasAuthorization]) =>
        waitingIn(approvalListsFor(hasApproval, hasAuthorization), numbers),
      ),
    );
  }

  /**
   * Returns how many travel approvals and authorisations wait for the user. The tab bar and the home tab
   * need them at the same time, and share one request.
   */
  private loadNumbers(): Observable<ToAuditNumber> {
    return shareBriefly(() => this.http.getApprovalAndAuthorizeToAuditNumber());
  }

  protected readonly subjectOf = approvalSubject;

  protected sendDecision(
    approvalId: string,
    decision: Omit<ApprovalAuditRequest, 'approvalId'>,
  ): Observable<unknown> {
    return this.http.auditApproval({ approvalId, ...decision });
  }
}
