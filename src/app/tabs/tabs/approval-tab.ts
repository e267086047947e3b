import { inject } from '@angular/core';
import { type Observable, defer, startWith, switchMap, tap } from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/**
 * Emits whether the tab bar shows the approval tab. Until the travel policy has loaded, this is the answer
 * that was stored at the last start of the app. Otherwise the tab would appear late, and move the others just
 * as the user taps them. Must be called in an injection context.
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
