import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  BehaviorSubject,
  type MonoTypeOperatorFunction,
  type Observable,
  filter,
  map,
  takeUntil,
} from 'rxjs';
import { StorageService } from './storage.service';

/** How long something belongs to its user: until another identity is taken, or until the account signs out. */
export type UserScope = 'identity' | 'account';

const nextUser = (scope: UserScope): Observable<UserScope> =>
  inject(StorageService).sessionChange$.pipe(filter(change => scope === 'identity' || change === 'account'));

/** Runs when what the service or page keeps belongs to somebody else. Needs `inject`. */
export function onUserChange(forget: () => void, scope: UserScope = 'identity'): void {
  nextUser(scope).pipe(takeUntilDestroyed()).subscribe(forget);
}

/** A value of the user that starts anew by itself for the next one. */
export function userState<T>(initial: T, scope: UserScope = 'identity'): BehaviorSubject<T> {
  const state = new BehaviorSubject(initial);
  onUserChange(() => state.next(initial), scope);
  return state;
}

export interface UserReplay<T> {
  /** Late listeners get the last value; before the first there is none. */
  value$: Observable<T>;
  send(value: T): void;
}

/** A stream of the user that has no value until one is sent, which may be `undefined`; it starts anew for the next. */
export function userReplay<T>(scope: UserScope = 'identity'): UserReplay<T> {
  const state = userState<{ value: T } | null>(null, scope);
  return {
    value$: state.pipe(
      filter(sent => sent !== null),
      map(({ value }) => value),
    ),
    send: value => state.next({ value }),
  };
}

/** Drops the answers to questions that another user has asked. Needs `inject`. */
export function takeUntilUserChange(scope: UserScope = 'identity'): <T>() => MonoTypeOperatorFunction<T> {
  const next$ = nextUser(scope);
  return () => takeUntil(next$);
}
