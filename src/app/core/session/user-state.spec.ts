/*
 * Drives the helpers with a hand-made `sessionChange$` and checks, for each pair of scope and
 * change, whether they reset together.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { StorageService } from './storage.service';
import { UserScope, onUserChange, takeUntilUserChange, userState } from './user-state';

// Switching identity leaves account data alone; an account change ends both scopes.
it.each<[UserScope, UserScope, boolean]>([
  ['identity', 'identity', true],
  ['identity', 'account', true],
  ['account', 'identity', false],
  ['account', 'account', true],
])('what belongs to the %s, when another %s comes, is forgotten: %s', (scope, change, isForgotten) => {
  const sessionChange$ = new Subject<UserScope>();
  TestBed.configureTestingModule({ providers: [{ provide: StorageService, useValue: { sessionChange$ } }] });
  const forget = vi.fn();
  const [state, until] = TestBed.runInInjectionContext(() => {
    onUserChange(forget, scope);
    return [userState('', scope), takeUntilUserChange(scope)] as const;
  });
  const answers = new Subject<string>();
  answers.pipe(until()).subscribe(state);
  answers.next('first');
  sessionChange$.next(change);
  expect([state.value, forget.mock.calls.length]).toEqual(isForgotten ? ['', 1] : ['first', 0]);
  // After a matching change `until` has ended the subscription, so an answer requested for the
  // former user can't refill the emptied state.
  answers.next('late');
  expect(state.value).toBe(isForgotten ? '' : 'late');
});
