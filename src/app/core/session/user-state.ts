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

/**
 * When data of a user is removed. "identity": when the user switches the identity or signs out. "account":
 * only when the user signs out.
 */
export type UserScope = 'identity' | 'account';

const nextUser = (scope: UserScope): Observable<UserScope> =>
  inject(StorageService).sessionChange$.pipe(filter(change => scope === 'identity' || change === 'account'));

/** Runs `forget` when another user or identity takes over. Must be called in an injection context. */
export function onUserChange(forget: () => void, scope: UserScope = 'identity'): void {
  nextUser(scope).pipe(takeUntilDestroyed()).subscribe(forget);
}

/** A value that returns to `initial` for the next user. Must be created in an injection context. */
export function userState<T>(initial: T, scope: UserScope = 'identity'): BehaviorSubject<T> {
  const state = new BehaviorSubject(initial);
  onUserChange(() => state.next(initial), scope);
  return state;
}

export interface UserReplay<T> {
  /** Emits the latest value to new subscribers. Before the first `send` there is none. */
  value$: Observable<T>;
  send(value: T): void;
}

/** Like `userState`, but without an initial value. A sent value may be `undefined`. */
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

/**
 * Creates an operator that cancels a request when another user takes over. Must be called in an injection
 * context.
 */
export function takeUntilUserChange(scope: UserScope = 'identity'): <T>() => MonoTypeOperatorFunction<T> {
  const next$ = nextUser(scope);
  return () => takeUntil(next$);
}
