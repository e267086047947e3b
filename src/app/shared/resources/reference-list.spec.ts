/*
 * Takes one reference list through a slow request, a retry, a reported error and a late answer,
 * using fake timers to control each wait.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject } from 'rxjs';
import { AppError, ErrorType } from '@app/core/constants';
import { injectReferenceList } from './reference-list';

it('offers a retry for a list that is late or has failed, and still shows a late response', () => {
  vi.useFakeTimers();
  const loadFailed$ = new Subject<unknown>();
  const answers = new Subject<string[]>();
  let requestCount = 0;
  // Counts subscriptions, since each one stands for a request.
  const load = () => new Observable<string[]>(listener => (requestCount++, answers.subscribe(listener)));
  const list = TestBed.runInInjectionContext(() => injectReferenceList([{ loadFailed$ }], load, 200));
  vi.advanceTimersByTime(200);
  expect(list.status()).toBe('loading');
  vi.advanceTimersByTime(10_000);
  expect(list.status()).toBe('network');
  list.retry();
  // `retry` starts loading through a timer of 0 ms, which fake timers run only when advanced.
  vi.advanceTimersByTime(0);
  expect([list.status(), requestCount]).toEqual(['loading', 2]);
  loadFailed$.next(new AppError(ErrorType.business, 7, '资料正在维护'));
  expect(list.status()).toBe('loadFailed');

  answers.next(['SHA']);
  // The time limit passes after the answer, and the list must stay.
  vi.advanceTimersByTime(10_000);
  expect([list.status(), list.records()?.length]).toEqual(['', 1]);
  vi.useRealTimers();
});
