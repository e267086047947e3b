import { inject, signal } from '@angular/core';
import { Observable, Subject, finalize } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { getClientType } from '@app/core/config/environment';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { errorStatusOf, isRefusal, mayHaveSucceeded } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';

interface Wording {
  /** The Chinese word for a travel approval or an authorisation, such as "授权单". Used in messages. */
  sheet: string;
  /** The word for a positive decision, such as "通过". */
  pass: string;
}
interface Decision {
  auditPassed: boolean;
  auditSource: string;
  opinion: string;
}

/**
 * Sends the user's decisions on travel approvals or authorisations. Asks for confirmation, shows the result
 * and refreshes the lists.
 */
export abstract class RequestDecisionService<Sheet extends { id: string }> {
  protected readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly refreshes = new Subject<string | undefined>();
  private readonly onTheirWay = signal<readonly string[]>([]);
  private readonly logger;

  protected constructor(
    loggerName: string,
    private readonly wording: Wording,
  ) {
    this.logger = getLogger(loggerName);
  }

  protected abstract sendDecision(id: string, decision: Decision): Observable<unknown>;

  /**
   * Names the travel approval or authorisation in a question. The cards move up after a decision, so the user
   * may have tapped the button of another one.
   */
  protected abstract readonly subjectOf: (sheet: Sheet) => string;

  agree(sheet: Sheet): void {
    this.confirm(sheet, true);
  }

  reject(sheet: Sheet): void {
    this.confirm(sheet, false);
  }

  confirm(sheet: Sheet, passed: boolean): void {
    const action = passed ? this.wording.pass : '拒绝';
    void this.alert.showAlertWithCustomOptions({
      title: `确认${action}`,
      subHeader: this.subjectOf(sheet),
      message: `确认${action}该${this.wording.sheet}吗？`,
      inputOptions: [
        { name: 'opinion', id: 'opinion', type: 'text', placeholder: `请填写${action}理由（非必填）` },
      ],
      okText: '确认',
      okCallback: (values?: { opinion?: string }) =>
        this.sendAuditionRequest(sheet.id, passed, values?.opinion ?? ''),
    });
  }

  sendAuditionRequest(id: string, passed: boolean, opinion: string): void {
    const decision = { auditPassed: passed, auditSource: getClientType(), opinion };
    const done = `${this.wording.sheet}${passed ? '已通过!' : '已拒绝!'}`;
    this.run(this.sendDecision(id, decision), id, done, passed ? 'onAgree' : 'onReject');
  }

  /**
   * Whether a decision on this travel approval or authorisation is being sent. The user can't send a second
   * one meanwhile.
   */
  isDeciding(id: string): boolean {
    return this.onTheirWay().includes(id);
  }

  /** Emits the id of a changed travel approval or authorisation, or undefined if any may have changed. */
  watchRefresh(): Observable<string | undefined> {
    return this.refreshes.asObservable();
  }

  refreshAfterAudit(id?: string): void {
    this.refreshes.next(id);
  }

  protected run(request: Observable<unknown>, id: string, done: string, tag: string): void {
    this.onTheirWay.update(ids => [...ids, id]);
    const arrived = () => this.onTheirWay.update(ids => ids.filter(other => other !== id));
    request.pipe(finalize(arrived)).subscribe({
      next: () => {
        void this.toast.show({ message: done });
        this.refreshAfterAudit(id);
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, tag, this.logger);
        // The gateway has refused the decision, since there already is one, for example by another approver.
        // Or it has accepted the decision, and only the response was lost. The pages must load the new status.
        // While the phone is offline, they can't.
        const isOffline = errorStatusOf(error) === 'network';
        if (isRefusal(error) || (mayHaveSucceeded(error) && !isOffline)) this.refreshAfterAudit();
      },
    });
  }
}
