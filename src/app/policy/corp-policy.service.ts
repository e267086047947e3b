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

/** Emitted after a failed policy request until a retry succeeds: no approval is in use meanwhile. */
const unknown: ClusteredTravelPolicy = {};

/** The policy of the user's organisation, and which approval screens follow from it. */
@Injectable({ providedIn: 'root' })
export class CorpPolicyService {
  private readonly http = inject(PolicyDisplayHttpService);
  private readonly takeUntilUserChange = takeUntilUserChange();
  /** Cleared with each change of identity, since another identity may belong to another organisation. */
  private readonly policy = userState<ClusteredTravelPolicy | undefined>(undefined);
  private refreshing?: Subscription;
  /** Emits the last policy to late subscribers, and nothing before the first response. */
  readonly fullTravelPolicy$ = this.policy.pipe(filter(policy => !!policy));

  refreshCorpPolicy(): void {
    this.refreshing?.unsubscribe();
    this.refreshing = this.getCorpPolicy()
      .pipe(
        retry({ delay: (error: unknown, failures) => this.tryLater(error, failures) }),
        this.takeUntilUserChange(),
      )
      .subscribe({
        // An organisation may have no policy at all.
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

  /** Whether approval is in use for all of the given products. */
  checkApprovalEnabled(bizTypes?: readonly BizType[]): Observable<boolean> {
    return defer(() => {
      // At its start the app loads the policy only for users who travel for their organisation.
      const isOnItsWay = this.refreshing && !this.refreshing.closed;
      const isLost = this.isLost();
      // After a failed request the caller waits for a new response, not for the next retry.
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

  /** Whether the policy is unknown because its request failed. */
  isLost(): boolean {
    return this.policy.value === unknown;
  }

  checkAuthorizeEnabled(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(map(hasAuthorization));
  }

  checkApprovalTabAvailable(): Observable<boolean> {
    return this.policy.pipe(
      // A failed policy request must not hide the approval tab from approvers.
      filter(policy => policy !== unknown),
      skipWhile(policy => !policy),
      // After a change of identity the approval tab is hidden until the new policy allows it.
      map(policy => !!policy && (hasApprovalMenu(policy) || hasAuthorization(policy))),
      distinctUntilChanged(),
    );
  }

  /** A failed refresh keeps the last policy. Without one approval is off, as search forms must not wait. */
  private tryLater(error: unknown, failures: number): Observable<unknown> {
    const passing = [ErrorType.http, ErrorType.timeout, ErrorType.system];
    const mayRecover = error instanceof AppError && passing.includes(error.errorType);
    if (!this.policy.value || (this.isLost() && !mayRecover)) this.policy.next(mayRecover ? unknown : {});
    return mayRecover ? timer(Math.min(failures * 5000, 60_000)) : throwError(() => error);
  }
}

const hasApprovalMenu = ({ approvalPolicy }: ClusteredTravelPolicy): boolean =>
  approvalPolicy?.approvalPolicyType === 'UseSysApproval' && !!approvalPolicy.approvalEnabled;

const hasAuthorization = ({ authorizePolicy }: ClusteredTravelPolicy): boolean =>
  !!authorizePolicy?.authorizeEnabled && authorizePolicy.overrunPolicyOption !== 'WarningOnly';
