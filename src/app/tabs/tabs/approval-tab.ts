import { inject } from '@angular/core';
import { type Observable, delayWhen, distinctUntilChanged, from, map, startWith, switchMap, tap } from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { TabService } from '@app/core/start/tab.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/**
 * Emits whether the tab bar shows the approval tab. At first, this is what the app has stored for this
 * identity, or true if it knows nothing yet. When the travel policy says something else, the tab bar changes
 * only while it is hidden: the other tabs must not move just as the user taps them. Must be called in an
 * injection context.
 */
export function injectHasApprovalTab(): Observable<boolean> {
  const storage = inject(StorageService);
  const policy = inject(CorpPolicyService);
  const { barHidden$ } = inject(TabService);
  // Read them now, while the employee is still loading.
  const answersById = storage
    .getValue<Record<string, boolean>>(approvalTabKey)
    .then(stored => ({ ...stored }));
  return inject(AuthService).loginUserInfo.pipe(
    map(({ id }) => id),
    distinctUntilChanged(),
    switchMap(id =>
      from(answersById).pipe(
        switchMap(answers =>
          policy.knownApprovalTab().pipe(
            tap(hasTab => {
              answers[id] = hasTab;
              void storage.saveValue(approvalTabKey, answers);
            }),
            delayWhen(() => barHidden$),
            startWith(answers[id] ?? true),
          ),
        ),
      ),
    ),
    distinctUntilChanged(),
  );
}
