import { inject } from '@angular/core';
import {
  type Observable,
  delayWhen,
  distinctUntilChanged,
  filter,
  from,
  map,
  merge,
  of,
  startWith,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { TabService } from '@app/core/start/tab.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/**
 * For this many milliseconds, the tab bar stays empty at the first start of an identity, until the travel policy
 * has loaded.
 */
const longestWait = 2000;

/**
 * Emits whether the tab bar shows the approval tab. At first, this is what the app has stored for this
 * identity. If it knows nothing yet, this is undefined, and the tab bar must stay empty for a moment. Later, the
 * tab bar changes only while it is hidden: the other tabs must not move just as the user taps them. Must be
 * called in an injection context.
 */
export function injectHasApprovalTab(): Observable<boolean | undefined> {
  const storage = inject(StorageService);
  const policy = inject(CorpPolicyService);
  const { barHidden$ } = inject(TabService);
  // Read them now, while the employee is still loading.
  const answersById = storage
    .getValue<Record<string, boolean>>(approvalTabKey)
    .then(stored => ({ ...stored }));
  const watch = (id: string, answers: Record<string, boolean>): Observable<boolean | undefined> => {
    let shown: boolean | undefined = answers[id];
    const isEmpty = () => shown === undefined;
    const answer$ = policy.knownApprovalTab().pipe(
      tap(hasTab => {
        answers[id] = hasTab;
        void storage.saveValue(approvalTabKey, answers);
      }),
      delayWhen(() => (isEmpty() ? of(true) : barHidden$)),
    );
    const fallback$ = timer(longestWait).pipe(
      filter(isEmpty),
      map(() => true),
    );
    return merge(answer$, fallback$).pipe(
      startWith(shown),
      tap(hasTab => (shown = hasTab)),
    );
  };
  return inject(AuthService).loginUserInfo.pipe(
    map(({ id }) => id),
    distinctUntilChanged(),
    switchMap(id => from(answersById).pipe(switchMap(answers => watch(id, answers)))),
    distinctUntilChanged(),
  );
}
