import { inject } from '@angular/core';
import {
  type Observable,
  distinctUntilChanged,
  from,
  map,
  of,
  startWith,
  switchMap,
  tap,
  timeout,
} from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { TabService } from '@app/core/start/tab.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/** For this many milliseconds, the tab bar of a new identity stays empty and waits for the travel policy. */
const longestWait = 2000;

/**
 * Emits whether the tab bar shows the approval tab. Undefined while the app doesn't know it yet: the tab bar is
 * then empty. After the first answer, the tab bar changes only while it is hidden: the other tabs must not move
 * just as the user taps them. Must be called in an injection context.
 */
export function injectHasApprovalTab(): Observable<boolean | undefined> {
  const storage = inject(StorageService);
  const policy = inject(CorpPolicyService);
  const { barHidden$ } = inject(TabService);
  // Read it now, while the employee is still loading.
  const lastAnswer = storage.getValue<{ id: string; hasTab: boolean }>(approvalTabKey);
  const answersFor = (id: string, storedAnswer?: boolean): Observable<boolean> => {
    const loaded$ = policy
      .knownApprovalTab()
      .pipe(tap(hasTab => void storage.saveValue(approvalTabKey, { id, hasTab })));
    const loadedAfter = (first: boolean) => loaded$.pipe(startWith(first));
    return storedAnswer === undefined
      ? loaded$.pipe(timeout({ first: longestWait, with: () => loadedAfter(false) }))
      : loadedAfter(storedAnswer);
  };
  return inject(AuthService).loginUserInfo.pipe(
    map(({ id }) => id),
    distinctUntilChanged(),
    switchMap(id =>
      from(lastAnswer).pipe(
        switchMap(last => answersFor(id, last?.id === id ? last.hasTab : undefined)),
        switchMap((hasTab, index) => (index ? barHidden$.pipe(map(() => hasTab)) : of(hasTab))),
        startWith(undefined),
      ),
    ),
    distinctUntilChanged(),
  );
}
