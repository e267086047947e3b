import { inject } from '@angular/core';
import { type Observable, defer, startWith, switchMap, tap } from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/**
 * Whether there is a tab for approvals: as at the last start, until the policy tells. A tab that came later would push
 * the others aside, just as somebody taps them. Needs `inject`.
 */
export function injectHasApprovalTab(): Observable<boolean> {
  const storage = inject(StorageService);
  const answer$ = inject(CorpPolicyService)
    .checkApprovalTabAvailable()
    .pipe(
      tap(hasTab => void (hasTab ? storage.saveValue(approvalTabKey, true) : storage.remove(approvalTabKey))),
    );
  return defer(() => storage.getValue<boolean>(approvalTabKey)).pipe(
    switchMap(last => answer$.pipe(startWith(!!last))),
  );
}
