/*
 * Tests components that depend on time or on a late response: two buttons for a code by SMS, a
 * countdown and a masked text. Fake timers also replace the clock, so a test can move time forward
 * or let it jump. Responses come from observables or inputs that the test controls, which makes
 * the states between request and response visible.
 */
import { ErrorHandler } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { EMPTY, Observable, Subject, of, throwError } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { DesensitizationHttpService } from '@app/shared/resources/desensitization-http.service';
import { ButtonSmscodeComponent } from './button-smscode/button-smscode.component';
import { CountDownTextComponent } from './count-down-text/count-down-text.component';
import { DesensitizationTextComponent } from './desensitization-text/desensitization-text.component';
import { SmsCodeButtonComponent } from './sms-code-btn/sms-code-button.component';

/**
 * Runs change detection first, so that the text reflects inputs and timers changed since the last
 * call.
 */
const textOf = (fixture: ComponentFixture<unknown>): string => {
  fixture.detectChanges();
  return fixture.nativeElement.textContent.trim();
};
/**
 * The asynchronous variant also lets promises settle between the timers, which the components'
 * awaited steps need.
 */
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

describe('the button that sends a code itself', () => {
  // These mocks are shared by the tests of this block, so `send` clears their calls before each
  // use.
  const overlay = { dismiss: vi.fn() };
  const toast = { show: vi.fn() };
  const errors = { handleError: vi.fn() };

  async function send(answer: Observable<number | undefined>) {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: LoadingService, useValue: { showLoading: () => Promise.resolve(overlay) } },
        { provide: ToastService, useValue: toast },
        { provide: ErrorHandler, useValue: errors },
      ],
    });
    const fixture = TestBed.createComponent(ButtonSmscodeComponent);
    fixture.componentRef.setInput('smsSend$', answer);
    fixture.detectChanges();
    fixture.nativeElement.querySelector('ion-button').click();
    // No time passes here, but the promise of `showLoading` and the steps after it get their turn.
    await wait(0);
    return fixture;
  }

  // The columns are a name, the response, the button's text and the number of toasts. A response
  // without a number counts from 60, while 0 is taken literally and starts no countdown. Without a
  // response there is neither a toast nor a countdown, yet the overlay must still close.
  it.each([
    ['60 s', of(60), '发送验证码 60s', 1],
    ['no number', of(undefined), '发送验证码 60s', 1],
    ['0 s', of(0), '发送验证码', 1],
    ['no response', EMPTY, '发送验证码', 0],
    ['an error', throwError(() => new Error('offline')), '发送验证码', 0],
  ])(
    'closes its own overlay and counts down the seconds of the response: %s',
    async (_name, answer, text, toasts) => {
      const fixture = await send(answer);
      expect(textOf(fixture)).toBe(text);
      expect(toast.show).toHaveBeenCalledTimes(toasts);
      expect(overlay.dismiss).toHaveBeenCalledOnce();
    },
  );

  it('counts by the clock, so that the seconds are right after the phone has slept', async () => {
    const fixture = await send(of(60));
    await wait(1);
    expect(textOf(fixture)).toBe('发送验证码 59s');
    // The clock jumps by 30 s without running any timer, as during sleep. The next tick then shows
    // 60 - 1 - 30 - 1 = 28; counting the ticks would give 58.
    vi.setSystemTime(Date.now() + 30_000);
    await wait(1);
    expect(textOf(fixture)).toBe('发送验证码 28s');
    await wait(28);
    expect(textOf(fixture)).toBe('发送验证码');
  });

  // The handler must get the same error object, not a wrapped one.
  it('passes every error to the global error handler', async () => {
    const error = new Error('offline');
    await send(throwError(() => error));
    expect(errors.handleError).toHaveBeenCalledWith(error);
  });
});

describe('the button that lets the page send a code', () => {
  // Returns the button after its first tap, so each test starts while the button is waiting for
  // `codeResult`.
  function setUp(account = '13800138000') {
    const fixture = TestBed.createComponent(SmsCodeButtonComponent);
    fixture.componentRef.setInput('account', account);
    fixture.detectChanges();
    const isDisabled = () => fixture.nativeElement.querySelector('ion-button').disabled;
    const answer = (codeResult: object) => fixture.componentRef.setInput('codeResult', codeResult);
    fixture.nativeElement.querySelector('ion-button').click();
    return { fixture, isDisabled, answer };
  }

  it('waits for the result from the page, counts down and can be used again', async () => {
    const { fixture, isDisabled, answer } = setUp();
    expect([textOf(fixture), isDisabled()]).toEqual(['发送验证码', true]);
    const result = { coolDownTime: 10 };
    answer(result);
    // The new result does not change the text at once; the first number appears after one second.
    expect(textOf(fixture)).toBe('发送验证码');
    await wait(1);
    expect(textOf(fixture)).toBe('10秒后重新发送');
    await wait(8);
    // After 9 s in total the text says 2, because the first second still showed the old text. The
    // countdown ends at 10 s.
    expect([textOf(fixture), isDisabled()]).toEqual(['2秒后重新发送', true]);
    await wait(1);
    expect([textOf(fixture), isDisabled()]).toEqual(['重新获取验证码', false]);
    // Setting the same object again is no change for a signal input, so no second countdown
    // starts. The page has to pass a new object for each result.
    answer(result);
    await wait(1);
    expect(textOf(fixture)).toBe('重新获取验证码');
  });

  it('is disabled for an invalid number after a countdown, until the page sets `disabled` again', () => {
    const { fixture, isDisabled, answer } = setUp('138');
    // A cooldown of 0 ends at once. The account is then checked, and "138" is too short to send
    // again.
    answer({ coolDownTime: 0 });
    expect([textOf(fixture), isDisabled()]).toEqual(['重新获取验证码', true]);
    // The input first goes to true with its own change detection, so that the following false
    // reaches the component as a change.
    fixture.componentRef.setInput('disabled', true);
    fixture.detectChanges();
    fixture.componentRef.setInput('disabled', false);
    fixture.detectChanges();
    expect(isDisabled()).toBe(false);
  });
});

// The columns are `restTime`, the text at the start and the seconds until the end. The component
// counts from one second less than `restTime`, so 900 starts at 899 s, which is 14:59. Both 1 and
// 0 are over at once.
it.each([
  [900, '14:59', 899],
  [1, '00:00', 0],
  [0, '00:00', 0],
])('the countdown of %d s starts at %s and ends once', async (restTime, text, seconds) => {
  const fixture = TestBed.createComponent(CountDownTextComponent);
  let ends = 0;
  fixture.componentInstance.end.subscribe(() => ends++);
  fixture.componentRef.setInput('restTime', restTime);
  expect(textOf(fixture)).toBe(text);
  // Stops one second before the end, here 898 s for 900. For the rows that are over at once it
  // waits 0 s, which is enough for the queued `end`.
  await wait(Math.max(0, seconds - 1));
  expect(ends).toBe(seconds ? 0 : 1);
  // Waits beyond the end to show that `end` is not emitted again and the text stays at zero.
  await wait(5);
  expect([ends, textOf(fixture)]).toEqual([1, '00:00']);
});

describe('masked text', () => {
  function setUp() {
    const answers: Record<string, Subject<string>> = {};
    // Each request gets its own open subject, stored by ciphertext, so a test can answer requests
    // late. A second request for the same ciphertext replaces the first subject.
    const decrypt = vi.fn(({ ciphertext }: { ciphertext: string }) => (answers[ciphertext] = new Subject()));
    TestBed.configureTestingModule({
      providers: [{ provide: DesensitizationHttpService, useValue: { decrypt } }],
    });
    const fixture = TestBed.createComponent(DesensitizationTextComponent);
    const show = (text: string, cipherText?: string) => {
      fixture.componentRef.setInput('text', text);
      fixture.componentRef.setInput('cipherText', cipherText);
      fixture.detectChanges();
    };
    const tap = async () => {
      fixture.nativeElement.querySelector('button').click();
      await wait(1);
    };
    const answer = (ciphertext: string, text: string) => {
      answers[ciphertext].next(text);
      answers[ciphertext].complete();
    };
    return { fixture, decrypt, show, tap, answer };
  }

  it('requests the plain text once, then only shows and hides it', async () => {
    const { fixture, decrypt, show, tap, answer } = setUp();
    show('138****8000', 'c1');
    await tap();
    answer('c1', '13800138000');
    expect(textOf(fixture)).toBe('13800138000');
    await tap();
    expect(textOf(fixture)).toBe('138****8000');
    await tap();
    expect(textOf(fixture)).toBe('13800138000');
    expect(decrypt).toHaveBeenCalledOnce();
  });

  it('never shows the plain text of the record before', async () => {
    const { fixture, show, tap, answer } = setUp();
    show('138****8000', 'c1');
    await tap();
    answer('c1', '13800138000');
    // The record changes while the plain text is visible, and the new one must start masked.
    show('139****9000', 'c2');
    expect(textOf(fixture)).toBe('139****9000');
    await tap();
    // The record changes again while the request for `c2` is open. Its late answer must not appear
    // under `c3`.
    show('137****7000', 'c3');
    answer('c2', '13900139000');
    expect(textOf(fixture)).toBe('137****7000');
  });

  it('requests the plain text again after an empty response, and has no button without a ciphertext', async () => {
    const { fixture, decrypt, show, tap, answer } = setUp();
    show('138****8000', 'c1');
    await tap();
    answer('c1', '');
    // An empty answer is shown as it is but does not count as a plain text to keep, so the next
    // tap sends a second request.
    expect(textOf(fixture)).toBe('');
    await tap();
    expect(decrypt).toHaveBeenCalledTimes(2);
    show('');
    expect(textOf(fixture)).toBe('未填写');
    expect(fixture.nativeElement.querySelector('button')).toBeNull();
  });
});
