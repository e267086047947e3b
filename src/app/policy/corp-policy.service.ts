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

/** Stands in for a policy that got lost, until it comes. */
const unknown: ClusteredTravelPolicy = {};

/** The policy of the user's organisation, and which approval screens follow from it. */
@Injectable({ providedIn: 'root' })
export class CorpPolicyService {
  private readonly http = inject(PolicyDisplayHttpService);
  private readonly takeUntilUserChange = takeUntilUserChange();
  /** Another identity may belong to another organisation: nobody is judged by the last one's policy. */
  private readonly policy = userState<ClusteredTravelPolicy | undefined>(undefined);
  private refreshing?: Subscription;
  /** Late listeners get the last policy; until the first answer everybody waits. */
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

  /** Whether approval is in use, and for each of the given products. */
  checkApprovalEnabled(bizTypes?: readonly BizType[]): Observable<boolean> {
    return defer(() => {
      // At the start only those are asked for who may have something to approve.
      const isOnItsWay = this.refreshing && !this.refreshing.closed;
      const isLost = this.isLost();
      // Whoever needs it again waits for an answer, not for the next try.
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

  /** Whether nobody can tell for now what is in use. */
  isLost(): boolean {
    return this.policy.value === unknown;
  }

  checkAuthorizeEnabled(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(map(hasAuthorization));
  }

  checkApprovalTabAvailable(): Observable<boolean> {
    return this.policy.pipe(
      // One that got lost tells nothing: whoever decides keeps the way to their sheets.
      filter(policy => policy !== unknown),
      skipWhile(policy => !policy),
      // The next identity has nothing to approve until its own policy says so.
      map(policy => !!policy && (hasApprovalMenu(policy) || hasAuthorization(policy))),
      distinctUntilChanged(),
    );
  }

  /** The last policy stays in force. Without one nothing is in use for now: search forms wait for this answer. */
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
