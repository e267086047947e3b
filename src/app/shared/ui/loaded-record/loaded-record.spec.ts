/*
 * Checks which state a `LoadedRecord` ends in when responses arrive late, empty, failed or out of
 * order, and what the page then shows. Most tests hold each response back in a `Subject` and send
 * it by hand, so they can look at the record while a request is still running. Silent requests get
 * their own tests, since they must leave the visible state alone unless the user was already
 * waiting.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { isLoadingSilently, loadSilently } from '@app/core/http/load-silently';
import { StorageService } from '@app/core/session/storage.service';
import { FakeOverlay } from '@testing/overlays';
import { LoadedRecord } from './loaded-record';
import { LoadedRecordComponent } from './loaded-record.component';

/**
 * Each `load` adds a new `Subject`, so `answers[1]` is the response to the second request. The
 * injection context is needed because `LoadedRecord` injects its `DestroyRef`.
 */
function setUp() {
  const answers: Subject<string>[] = [];
  const record = TestBed.runInInjectionContext(
    () =>
      new LoadedRecord(() => {
        const answer = new Subject<string>();
        answers.push(answer);
        return answer;
      }),
  );
  return { record, answers };
}

it('shows only the response to the latest request', () => {
  const { record, answers } = setUp();
  record.load();
  record.load();
  answers[1].next('new');
  // The second `load` has unsubscribed from this `Subject`, so "old" has no receiver. The record
  // is complete although no `Subject` has completed, because `take(1)` ends the request with its
  // first value.
  answers[0].next('old');
  expect([record.value(), record.complete()]).toEqual(['new', true]);
});

it('counts a response without a record as a failure', () => {
  const { record, answers } = setUp();
  record.load();
  // The request isn't silent, so the null passes the filter. It marks the request as finished
  // without a record, which makes the status "failed" while `error` stays undefined.
  answers[0].next(null!);
  expect(record.status()).toBe('failed');
  record.load();
  expect(record.status()).toBe('loading');
});

it('keeps the record when a later request fails', () => {
  const { record, answers } = setUp();
  record.load();
  answers[0].error(new Error('offline'));
  expect(record.status()).toBe('failed');
  record.load();
  expect(record.status()).toBe('loading');
  answers[1].next('order');
  record.load();
  answers[2].error(new Error('offline'));
  // The status looks at the record before the error, so "order" wins although the last request
  // failed.
  expect([record.status(), record.value()]).toEqual(['shown', 'order']);
});

it('an empty list that loads again is replaced by the loading sign, and by the error if that fails', () => {
  // These two responses arrive within `load` itself, so the status can be checked right after it.
  // Later requests get `NEVER` and keep running.
  const answers = [of([]), throwError(() => new Error('offline'))];
  const list = TestBed.runInInjectionContext(
    () => new LoadedRecord<string[]>(() => answers.shift() ?? NEVER),
  );
  list.load();
  // An empty list is a record, too: only undefined and null count as none.
  expect(list.status()).toBe('shown');
  list.load();
  expect(list.status()).toBe('failed');
  list.show([]);
  // A silent request doesn't remove the empty list. The `load` after it does, so its status is
  // "loading" and not "shown".
  loadSilently(() => list.load());
  expect(list.status()).toBe('shown');
  list.load();
  expect(list.status()).toBe('loading');
});

it('shows a refusal in a toast while the old record stays, otherwise the page shows it in its place', () => {
  const create = vi.spyOn(ToastController.prototype, 'create');
  const toasts = create.mockResolvedValue(new FakeOverlay('toast', {}) as never);
  const refusal = new AppError(ErrorType.business, 1, '单据不存在');
  const { record, answers } = setUp();
  record.load();
  answers[0].error(refusal);
  // Without a record there is no toast, since the page has room for the reason. Once "order" is
  // shown, the same refusal opens one.
  expect([record.status(), toasts.mock.calls.length]).toEqual(['failed', 0]);
  record.load();
  answers[1].next('order');
  record.load();
  answers[2].error(refusal);
  expect([record.status(), toasts.mock.calls.length]).toEqual(['shown', 1]);
});

it('loads silently: the page keeps its record, or its error, until a record arrives', () => {
  const { record, answers } = setUp();
  record.load();
  answers[0].error(new Error('refused'));
  const reload = () => loadSilently(() => record.load());
  reload();
  expect(record.status()).toBe('failed');
  answers[1].error(new Error('offline'));
  // The silent failure doesn't replace the first error, but it does set `loadedAt` back to 0.
  expect([record.error(), record.loadedAt()]).toEqual([new Error('refused'), 0]);
  reload();
  answers[2].next('order');
  expect([record.value(), record.error()]).toEqual(['order', undefined]);
  reload();
  answers[3].next(null as unknown as string);
  // A silent request filters out an empty response, so "order" isn't overwritten.
  expect([record.value(), record.status()]).toEqual(['order', 'shown']);
});

it('a silent request that replaces one of the user shows its failure, too', () => {
  const wereSilent: boolean[] = [];
  const answers: Subject<string>[] = [];
  const record = TestBed.runInInjectionContext(
    () =>
      new LoadedRecord(() => {
        wereSilent.push(isLoadingSilently());
        answers.push(new Subject<string>());
        return answers.at(-1)!;
      }),
  );
  const reload = () => loadSilently(() => record.load());
  record.load();
  reload();
  answers[1].next('order');
  reload();
  record.load();
  reload();
  answers[4].error(new Error('expired'));
  reload();
  // The second and fifth requests are started silently, but each replaces one for which the user
  // waits, so they count as the user's. That is why the failure of the fifth is kept as the error.
  // The sixth is silent again and leaves this error in place.
  expect(wereSilent).toEqual([false, false, true, false, false, true]);
  expect(record.error()).toEqual(new Error('expired'));
});

it('clears the record when the identity changes, and drops a late response', async () => {
  const { record, answers } = setUp();
  record.load();
  answers[0].next('order');
  record.load();
  await TestBed.inject(StorageService).cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'other' });
  answers[1].next('order');
  // The change of identity ends the running request and marks the record as finished. The status
  // is therefore "failed", which offers a retry, and not "loading", which would never end.
  expect([record.value(), record.status(), record.complete()]).toEqual([undefined, 'failed', true]);
});

// The first and third rows differ only in the type of the error: a business error shows its own
// message, while an HTTP error with the same code and message shows a general text.
it.each([
  [ErrorType.business, 2101, '单据不存在'],
  [ErrorType.system, ErrorCode.businessError, '单据不存在'],
  [ErrorType.http, 2101, '系统维护中'],
])('a failure of type %i with code %i shows: %s', async (type, code, text) => {
  const useValue = { getServiceNumber: () => of('') };
  // Must come before `setUp`, because `TestBed` accepts no more providers once something has been
  // injected.
  TestBed.configureTestingModule({ providers: [{ provide: CommonInfoService, useValue }] });
  const { record, answers } = setUp();
  record.load();
  answers[0].error(new AppError(type, code, '单据不存在'));
  const fixture = TestBed.createComponent(LoadedRecordComponent);
  // `record` is a required input, so it must be set before the first rendering reads it.
  fixture.componentRef.setInput('record', record);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain(text);
});
