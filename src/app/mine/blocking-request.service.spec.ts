/*
 * Tests how `BlockingRequest` reports the outcome of a request, above all after a lost response.
 * Before each test, a new service gets fakes that write to `alerts` and `covers`, so a test can
 * compare what the user would read and when the overlay opened and closed. The test about the
 * overlay's duration replaces this setup with `FakeOverlays`.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { BlockingRequest } from './blocking-request.service';

const lost = new AppError(ErrorType.http, ErrorCode.unknown, '网络异常');
const refused = new AppError(ErrorType.business, 1, '验证码错误');
/**
 * Has the type of a system fault, but its code marks a refusal, so it must be treated like
 * `refused`: no check of the result.
 */
const refusedAsFault = new AppError(ErrorType.system, ErrorCode.businessError, '验证码错误');
const unsent = Object.assign(new AppError(ErrorType.http, ErrorCode.offline, '没有网络'), { isUnsent: true });
const expired = new AppError(ErrorType.auth, 1120, '登录失效');
/**
 * Returns a function, because `send` takes a function that creates the request. Where a table
 * needs the failing Observable itself, it calls `fail(lost)()`.
 */
const fail = (error: AppError) => () => throwError(() => error);

let alerts: string[];
let covers: string[];
let request: BlockingRequest;

beforeEach(() => {
  alerts = [];
  covers = [];
  // Errors present themselves, so the method is replaced on the prototype. It takes `this` to
  // record the message of the error concerned.
  vi.spyOn(AppError.prototype, 'presentAlert').mockImplementation(async function (this: AppError) {
    alerts.push(this.message);
  });
  // Writes to the same list as `presentAlert`, since `send` uses this service instead when it adds
  // a text about the unknown outcome.
  const alert = { showMessageAlert: (text: string) => alerts.push(text) };
  const loading = { show: async () => covers.push('shown'), dismiss: async () => covers.push('closed') };
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: alert },
      { provide: LoadingService, useValue: loading },
    ],
  });
  request = TestBed.inject(BlockingRequest);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('runs one request at a time', async () => {
  const answer = new Subject<string>();
  const first = request.send('提交中', () => answer);
  // Refused at once, as the first request is still open. Awaiting it also lets the first call
  // subscribe to `answer`; a `Subject` doesn't repeat values emitted before that.
  expect(await request.send('提交中', () => of('second'))).toBeUndefined();
  answer.next('first');
  expect(await first).toEqual({ answer: 'first' });
  expect(await request.send('提交中', () => of('third'))).toEqual({ answer: 'third' });
  // Three calls have opened only two overlays: the refused one returns before it shows any.
  expect(covers).toEqual(['shown', 'closed', 'shown', 'closed']);
});

it('keeps its overlay until the response has come, also after 60 seconds', async () => {
  const overlays = new FakeOverlays();
  TestBed.resetTestingModule().configureTestingModule({ providers: [provideOverlays(overlays)] });
  vi.useFakeTimers();
  const answer = new Subject<string>();
  const sent = TestBed.inject(BlockingRequest).send('提交中', () => answer);
  // `BlockingRequest` limits only the time for `verifyOutcome`, not for the request itself, so the
  // overlay must still be there after 84 seconds.
  await vi.advanceTimersByTimeAsync(84_000);
  expect(overlays.top()?.options).toMatchObject({ message: '提交中' });
  answer.error(lost);
  await sent;
  expect(overlays.top()).toBeUndefined();
});

it.each([
  ['a lost response whose request has worked returns the result', lost, of('done'), { answer: 'done' }, []],
  [
    'a lost response whose request has done nothing shows the error',
    lost,
    of(undefined),
    undefined,
    ['网络异常'],
  ],
  [
    'a lost response whose request has an unknown result shows the error',
    lost,
    fail(lost)(),
    undefined,
    ['网络异常'],
  ],
  ['a business error is shown without a check of the result', refused, of('done'), undefined, ['验证码错误']],
  ['a refusal with code 80, too', refusedAsFault, of('done'), undefined, ['验证码错误']],
  ['so is an error without a network', unsent, of('done'), undefined, ['没有网络']],
  ['an expired login shows no second message', expired, of('done'), undefined, []],
])(
  'a request behind a blocking overlay: %s',
  async (_, error, found$: Observable<string | undefined>, result, expectedAlerts) => {
    vi.useFakeTimers();
    const verifyOutcome = () => found$;
    const sent = request.send<string>('提交中', fail(error), { verifyOutcome });
    // Lets the retries of a failing check run out: attempts at 0, 2 and 4 seconds, well within the
    // limit of 15 seconds.
    await vi.advanceTimersByTimeAsync(15_000);
    expect(await sent).toEqual(result);
    expect(alerts).toEqual(expectedAlerts);
    expect(covers.at(-1)).toBe('closed');
  },
);

it('does not repeat a request that has succeeded meanwhile', async () => {
  // One answer for each expected check: the first directly after the lost response, the second
  // before the next request with the same name.
  const answers = [of(undefined), of('done')];
  const verifyOutcome = () => answers.shift()!;
  expect(await request.send<string>('提交中', fail(lost), { verifyOutcome })).toBeUndefined();
  const again = vi.fn(() => of('again'));
  expect(await request.send<string>('提交中', again, { verifyOutcome })).toEqual({ answer: 'done' });
  expect(again).not.toHaveBeenCalled();
  // The success found before has cleared the name, so this call sends its request without a check.
  // Another check would find `answers` empty.
  expect(await request.send<string>('提交中', again, { verifyOutcome })).toEqual({ answer: 'again' });
});

// `unsent` adds no explanation, since that request can't have worked. `lost` marks the name "提交中"
// as unsure, so the refusal after it is explained, too. "其他" is another name without a lost
// response and gets the plain message.
it.each([refused, refusedAsFault])('explains a refusal that follows a lost response: %s', async refusal => {
  const options = { unknownOutcomeText: '密码可能已重置' };
  await request.send('提交中', fail(unsent), options);
  await request.send('提交中', fail(lost), options);
  await request.send('提交中', fail(refusal), options);
  await request.send('其他', fail(refusal), options);
  expect(alerts).toEqual([
    '没有网络',
    '网络异常<br>密码可能已重置',
    '验证码错误<br>密码可能已重置',
    '验证码错误',
  ]);
});
