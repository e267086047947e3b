import { Injectable, inject } from '@angular/core';
import {
  Observable,
  Subscription,
  defer,
  distinctUntilChanged,
  filter,
  map,
  retry,
  skipWhile,
  throwError,
  timer,
} from 'rxjs';
import type { BizType } from '@app/core/constants';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { PolicyDisplayHttpService } from './policy-display-http.service';
import type { ClusteredTravelPolicy } from './records';

/** An empty policy. It is used while the gateway can't be reached, so travel approvals count as disabled. */
const placeholder: ClusteredTravelPolicy = {};
/** An empty policy that is used after the gateway has refused the request. The request isn't repeated. */
const refused: ClusteredTravelPolicy = {};

/** Loads the travel policy of the user's organisation, and derives which approval features are enabled. */
@Injectable({ providedIn: 'root' })
export class CorpPolicyService {
  private readonly http = inject(PolicyDisplayHttpService);
  private readonly takeUntilUserChange = takeUntilUserChange();
  /** Cleared when the user switches identity, since the new one may belong to another organisation. */
  private readonly policy = userState<ClusteredTravelPolicy | undefined>(undefined);
  private refreshing?: Subscription;
  /** Emits the policy once it has loaded, or an empty one after an error, and again after each change. */
  readonly fullTravelPolicy$ = this.policy.pipe(filter(policy => !!policy));

  refreshCorpPolicy(): void {
    this.refreshing?.unsubscribe();
    this.refreshing = this.getCorpPolicy()
      .pipe(
        retry({ delay: (error: unknown, failures) => this.tryLater(error, failures) }),
        this.takeUntilUserChange(),
      )
      .subscribe({
        // The response is empty for an organisation without a travel policy.
        next: policy => this.policy.next(policy ?? {}),
        error: () => undefined,
      });
  }

  getCorpPolicy(): Observable<ClusteredTravelPolicy> {
    return this.http.getClusteredPolicy({});
  }

  isApprovalMenuAvailable(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(map(hasApprovalMenu));
  }

  /** Whether travel approvals are enabled for all of the given products. */
  checkApprovalEnabled(bizTypes?: readonly BizType[]): Observable<boolean> {
    return defer(() => {
      // The policy may not have been requested yet: at start-up, the app doesn't load it for members who
      // travel for themselves.
      const isOnItsWay = this.refreshing && !this.refreshing.closed;
      const isLost = this.isLost();
      // `isLost` is true after a network or server error: an empty policy then stands in for the real one.
      // Remove it and request the policy again, so that this caller waits for the new response.
      if (isLost) this.policy.next(undefined);
      if (isLost || (!this.policy.value && !isOnItsWay)) this.refreshCorpPolicy();
      return this.fullTravelPolicy$;
    }).pipe(
      map(({ approvalPolicy }) => {
        const related = approvalPolicy?.relatedBizTypes ?? [];
        const isRelated = !bizTypes || !related.length || bizTypes.every(type => related.includes(type));
        return !!approvalPolicy?.approvalEnabled && isRelated;
      }),
    );
  }

  /**
   * Whether the policy couldn't be loaded because of a network or server error, so that the app doesn't know
   * if approvals are enabled.
   */
  isLost(): boolean {
    return this.policy.value === placeholder;
  }

  checkAuthorizeEnabled(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(map(hasAuthorization));
  }

  /**
   * Whether the user may have to approve trips. After a switch of identity, emits false until the new policy
   * has arrived.
   */
  checkApprovalTabAvailable(): Observable<boolean> {
    return this.policy.pipe(
      filter(policy => policy !== placeholder && policy !== refused),
      skipWhile(policy => !policy),
      map(policy => !!policy && needsApprovalTab(policy)),
      distinctUntilChanged(),
    );
  }

  /** Like `checkApprovalTabAvailable`, but emits only what the gateway has said about the current identity. */
  knownApprovalTab(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(
      filter(policy => policy !== placeholder && policy !== refused),
      map(needsApprovalTab),
    );
  }

  /**
   * After a failed policy request, search forms continue with an empty policy, that is, without travel
   * approvals. After a network or server error, this is `placeholder`: `isLost` recognises it, and the
   * request is repeated. After any other error, it is `refused`, and the request isn't repeated.
   */
  private tryLater(error: unknown, failures: number): Observable<unknown> {
    const passing = [ErrorType.http, ErrorType.timeout, ErrorType.system];
    const mayRecover = error instanceof AppError && passing.includes(error.errorType);
    if (!this.policy.value || (this.isLost() && !mayRecover))
      this.policy.next(mayRecover ? placeholder : refused);
    return mayRecover ? timer(Math.min(failures * 5000, 60_000)) : throwError(() => error);
  }
}

const needsApprovalTab = (policy: ClusteredTravelPolicy): boolean =>
  hasApprovalMenu(policy) || hasAuthorization(policy);

const hasApprovalMenu = ({ approvalPolicy }: ClusteredTravelPolicy): boolean =>
  approvalPolicy?.approvalPolicyType === 'UseSysApproval' && !!approvalPolicy.approvalEnabled;

const hasAuthorization = ({ authorizePolicy }: ClusteredTravelPolicy): boolean =>
  !!authorizePolicy?.authorizeEnabled && authorizePolicy.overrunPolicyOption !== 'WarningOnly';
