import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { LoadedRecord } from './loaded-record';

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

it('shows the answer to the latest question only', () => {
  const { record, answers } = setUp();
  record.load();
  record.load();
  answers[1].next('new');
  answers[0].next('old');
  expect([record.value(), record.complete()]).toEqual(['new', true]);
});

it('keeps what it shows when a later question fails', () => {
  const { record, answers } = setUp();
  record.load();
  answers[0].error(new Error('offline'));
  expect(record.status()).toBe('failed');
  record.load();
  expect(record.status()).toBe('loading');
  answers[1].next('order');
  record.load();
  answers[2].error(new Error('offline'));
  expect([record.status(), record.value()]).toEqual(['shown', 'order']);
});
