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
 * Whether the tab bar shows the approval tab. "late" if the app doesn't know it after `longestWait`: the other tabs
 * then appear, and the place of the approval tab stays free until the tab bar hides.
 */
export type ApprovalTab = boolean | 'late';

/**
 * Emits whether the tab bar shows the approval tab, at first undefined: the tab bar is then empty. Later, the other
 * tabs must not move just as the user taps them. So the approval tab may take its free place at any time, but all
 * other changes wait until the tab bar is hidden. Must be called in an injection context.
 */
export function injectApprovalTab(): Observable<ApprovalTab | undefined> {
  const storage = inject(StorageService);
  const policy = inject(CorpPolicyService);
  const { barHidden$ } = inject(TabService);
  // Read it now, while the employee is still loading.
  const lastAnswer = storage.getValue<{ id: string; hasTab: boolean }>(approvalTabKey);
  const answersFor = (id: string, storedAnswer?: boolean): Observable<ApprovalTab> => {
    const loaded$ = policy
      .knownApprovalTab()
      .pipe(tap(hasTab => void storage.saveValue(approvalTabKey, { id, hasTab })));
    const loadedAfter = (...first: ApprovalTab[]) => loaded$.pipe(startWith(...first));
    // The policy may never arrive: `false` after "late" removes the free place when the tab bar hides.
    return storedAnswer === undefined
      ? loaded$.pipe(timeout({ first: longestWait, with: () => loadedAfter('late', false) }))
      : loadedAfter(storedAnswer);
  };
  const changesOf = (id: string): Observable<ApprovalTab | undefined> => {
    let shown: ApprovalTab | undefined;
    return from(lastAnswer).pipe(
      switchMap(last => answersFor(id, last?.id === id ? last.hasTab : undefined)),
      switchMap(next => {
        const movesNoTab = shown === undefined || (shown === 'late' && next === true);
        return movesNoTab ? of(next) : barHidden$.pipe(map(() => next));
      }),
      tap(next => (shown = next)),
      startWith(undefined),
    );
  };
  return inject(AuthService).loginUserInfo.pipe(
    map(({ id }) => id),
    distinctUntilChanged(),
    switchMap(changesOf),
    distinctUntilChanged(),
  );
}
