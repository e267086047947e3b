import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, distinctUntilChanged, filter, map, merge, takeUntil } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { PolicyDisplayHttpService } from './policy-display-http.service';
import type { ClusteredTravelPolicy } from './records';

/** The policy of the user's organisation, and which approval screens follow from it. */
@Injectable({ providedIn: 'root' })
export class CorpPolicyService {
  private readonly http = inject(PolicyDisplayHttpService);
  private readonly sessionChange$ = inject(StorageService).sessionChange$;
  private readonly policy = new ReplaySubject<ClusteredTravelPolicy | undefined>(1);
  /** Late listeners get the last policy; until the first one has arrived everybody waits. */
  readonly fullTravelPolicy$ = this.policy.pipe(filter(policy => !!policy));

  constructor() {
    // Another identity may belong to another organisation: nobody is judged by the last one's policy.
    this.sessionChange$.subscribe(() => this.policy.next(undefined));
  }

  refreshCorpPolicy(): void {
    this.getCorpPolicy()
      .pipe(takeUntil(this.sessionChange$))
      .subscribe({
        next: policy => this.policy.next(policy),
        // The last policy stays in force; the HTTP chain has told the user what there is to tell.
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
    return this.fullTravelPolicy$.pipe(
      map(({ approvalPolicy }) => {
        const related = approvalPolicy?.relatedBizTypes;
        const isRelated = !bizTypes || !related || bizTypes.every(type => related.includes(type));
        return !!approvalPolicy?.approvalEnabled && isRelated;
      }),
    );
  }

  checkAuthorizeEnabled(): Observable<boolean> {
    return this.fullTravelPolicy$.pipe(map(hasAuthorization));
  }

  checkApprovalTabAvailable(): Observable<boolean> {
    const isAvailable$ = this.fullTravelPolicy$.pipe(
      map(policy => hasApprovalMenu(policy) || hasAuthorization(policy)),
    );
    // The next identity has nothing to approve until its own policy says so.
    return merge(isAvailable$, this.sessionChange$.pipe(map(() => false))).pipe(distinctUntilChanged());
  }
}

const hasApprovalMenu = ({ approvalPolicy }: ClusteredTravelPolicy): boolean =>
  approvalPolicy?.approvalPolicyType === 'UseSysApproval' && !!approvalPolicy.approvalEnabled;

const hasAuthorization = ({ authorizePolicy }: ClusteredTravelPolicy): boolean =>
  !!authorizePolicy?.authorizeEnabled && authorizePolicy.overrunPolicyOption !== 'WarningOnly';
