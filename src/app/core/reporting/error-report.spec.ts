/*
 * Checks what `errorReport` hands to the server: which reports go out, when, and with which data.
 * `receiveReports` collects them in a list that grows with each one sent. A test sets the consent,
 * calls `init` with a server address and then `startSending`, because reports captured before that
 * only wait. All tests share the one `errorReport` object, so contexts, breadcrumbs and recent
 * errors of one test would still be there in the next unless they are removed.
 */
import { receiveReports } from '@testing/report-server';
import { environment } from '../config/environment';
import { AppError, ErrorType } from '../http/app-error';
import { setConsent } from '../session/consent';
import { errorReport } from './error-report';
import { ErrorReportSetupService } from './error-report-setup.service';

/**
 * `Math.random()` stays below 1, so with a rate of 1 no trace is left out by chance.
 */
const options = { release: 'v1', dsn: 'https://key@reports.example/errors/4', tracesSampleRate: 1 };

it('sends reports from before it was ready, without the tokens and mobile numbers in URLs', () => {
  const sent = receiveReports();
  setConsent(true);
  const init = vi.spyOn(errorReport, 'init');
  new ErrorReportSetupService().setup();
  expect(init).toHaveBeenCalledWith({
    release: `v${environment.version}`,
    dsn: expect.any(String),
    tracesSampleRate: 0.7,
  });

  // Replaces the options and the address that the setup service has passed, so the reports below
  // go to the address in `options`.
  errorReport.init(options);
  errorReport.setContext('用户信息', { info: 'x' });
  errorReport.addBreadcrumb('navigation', '/auth/token-login?token=SECRET&isRedirect=true');
  errorReport.captureException(new Error('no page #/auth/wechat?a=1&code=SECRET'), {
    url: '/x?accountToken=SECRET&newMobile=SECRET',
  });
  // Called directly, because `init` would do it only a second after the next frame. The waiting
  // exception leaves first, then the trace, which is captured when sending has begun.
  errorReport.startSending();
  errorReport.captureTrace('/auth/token-login?token=SECRET', 40);
  expect(sent.map(({ type }) => type)).toEqual(['event', 'transaction']);
  const [{ event: error }, { event: trace }] = sent;
  expect(error.contexts).toEqual({ 用户信息: { info: 'x' } });
  expect(JSON.stringify(sent)).not.toContain('SECRET');
  expect(error.breadcrumbs[0].message).toBe('/auth/token-login?token=***&isRedirect=true');
  // 40 ms give a start 0.04 s before the report's timestamp. That one is taken slightly later, in
  // `add`, so the comparison tolerates 0.005 s.
  expect(trace.timestamp - trace.start_timestamp).toBeCloseTo(0.04, 2);

  errorReport.forgetUser();
  errorReport.captureMessage('of the next user');
  expect(sent.at(-1)!.event).toMatchObject({ contexts: {}, breadcrumbs: [] });
});

it.each(['web', 'android'] as const)(
  'without an accepted privacy policy, reports contain no data of the user: %s',
  platform => {
    const before = environment.platform;
    // Registered before the platform changes, so that a failing expectation can't leave the wrong
    // platform to later tests.
    onTestFinished(() => void (environment.platform = before));
    environment.platform = platform;
    const sent = receiveReports();
    setConsent(false);
    errorReport.init(options);
    errorReport.setContext('用户信息', { info: '林知远' });
    errorReport.addBreadcrumb('navigation', '/tabs/tmc/orders/flight-detail/260100921');

    // The name is in both the message and the stack. Of the stack, only texts like
    // "chunk-A1.js:1:204" may remain; the second position belongs to a page address without a
    // script file and is dropped with its order number.
    const own = new TypeError("Cannot create property 'seat' on string '林知远'");
    own.stack = `${String(own)}
    at seatOf (https://m.travel.example/chunk-A1.js:1:204)
    at https://m.travel.example/?orderId=260100921#/tabs/tmc:12:3
    at main-B2.js:7:15`;
    errorReport.captureException(own, { url: '/tabs/tmc/orders/flight-detail/260100921' });
    errorReport.startSending();
    // None of the next four has an anonymous form: a failed request, a value that is no `Error`, a
    // message and a trace. Without consent they stay in the queue.
    errorReport.captureException(new AppError(ErrorType.system, 99, '林知远没有护照', {}, '/front/v1/order'));
    errorReport.captureException({ name: '林知远' });
    errorReport.captureMessage('用户密码登录');
    errorReport.captureTrace('/tabs/tmc', 40);
    const frames = [
      { filename: 'main-B2.js', lineno: 7, colno: 15 },
      { filename: 'chunk-A1.js', lineno: 1, colno: 204 },
    ];
    // `toEqual` fails on any further field that has a value, so a `request`, `contexts`,
    // `breadcrumbs` or error message in the report would be noticed.
    const anonymous = {
      event_id: expect.any(String),
      platform: 'javascript',
      sdk: expect.objectContaining({ settings: { infer_ip: 'never' } }),
      timestamp: expect.any(Number),
      release: 'v1',
      exception: { values: [{ type: 'TypeError', stacktrace: { frames } }] },
    };
    expect(sent.map(({ event }) => event)).toEqual(platform === 'web' ? [anonymous] : []);

    // The next user of the device accepts the policy, but only for reports of their own.
    errorReport.forgetUser();
    // Must follow `forgetUser`, which removes the waiting reports while there is still no consent.
    // The other way round, the full reports of the first user would be sent.
    setConsent(true);
    errorReport.captureMessage('用户邀请');
    expect(sent.slice(platform === 'web' ? 1 : 0).map(({ event }) => event.message)).toEqual(['用户邀请']);
  },
);

/**
 * Both browsers' stacks must give these frames, the oldest call first. The line of the built-in
 * `map` has no line and column number and is skipped.
 */
const stacktrace = {
  frames: [
    { filename: 'https://m.travel.example/main-B2.js', lineno: 7, colno: 15 },
    { function: 'seatOf', filename: 'https://m.travel.example/chunk-A1.js', lineno: 1, colno: 204 },
  ],
};

it.each([
  [
    'an error in Chromium',
    Object.assign(new TypeError('no seat'), {
      stack: `TypeError: no seat
    at seatOf (https://m.travel.example/chunk-A1.js:1:204)
    at Array.map (<anonymous>)
    at async https://m.travel.example/main-B2.js:7:15`,
    }),
    { type: 'TypeError', value: 'no seat', stacktrace },
  ],
  [
    'an error on an iPhone',
    Object.assign(new TypeError('no seat'), {
      stack: `seatOf@https://m.travel.example/chunk-A1.js:1:204
map@[native code]
@https://m.travel.example/main-B2.js:7:15`,
    }),
    { type: 'TypeError', value: 'no seat', stacktrace },
  ],
  ['a promise rejected with a record', { code: 3 }, { type: 'Error', value: '{"code":3}' }],
  ['a promise rejected with nothing', undefined, { type: 'Error', value: 'undefined' }],
])('the server can read the report of %s', (_name, error, exception) => {
  const sent = receiveReports();
  // `randomId` must manage with `getRandomValues`, or no report could be built on such pages.
  vi.spyOn(crypto, 'randomUUID').mockImplementation(() => {
    throw new Error('Pages without https have no randomUUID');
  });
  setConsent(true);
  errorReport.init(options);
  errorReport.startSending();
  errorReport.captureException(error);
  // Only the last number of the `dsn` is the project: "reports.example/errors/4" becomes
  // "reports.example/errors/api/4". Anything before it stays part of the host.
  const url = 'https://reports.example/errors/api/4/envelope/?sentry_key=key&sentry_version=7';
  expect(sent[0].url.startsWith(url)).toBe(true);
  expect(sent[0].event.exception.values).toEqual([exception]);
});

it('an error that repeats is reported once, another one with the same message separately', () => {
  const sent = receiveReports();
  setConsent(true);
  errorReport.init(options);
  errorReport.startSending();
  const failAt = (line: number) =>
    errorReport.captureException(Object.assign(new Error('no seat'), { stack: `at main-B2.js:${line}:15` }));
  // The last 7 is dropped although 8 came in between: errors are compared with all those of the
  // last minute, not just with the previous one.
  [7, 7, 8, 7].forEach(failAt);
  const lines = sent.map(({ event }) => event.exception.values[0].stacktrace.frames[0].lineno);
  expect(lines).toEqual([7, 8]);
});

it('the server gets an entry for each path and code of failed requests, and refusals as warnings', () => {
  const sent = receiveReports();
  setConsent(true);
  errorReport.init(options);
  errorReport.startSending();
  const login = 'https://gateway.example/front/v1/account/tmc/login?type=';
  errorReport.captureException(new AppError(ErrorType.business, 7, '密码错误', {}, `${login}1`));
  // Differs from the first login only in the query, which the fingerprint leaves out, so both
  // belong to the same entry.
  errorReport.captureException(new AppError(ErrorType.business, 7, '密码错误', {}, `${login}2`));
  errorReport.captureException(new AppError(ErrorType.http, 901, '网络异常', {}, '/front/v1/order'));
  errorReport.captureException(new AppError(ErrorType.auth, 401, '登录失效'));
  errorReport.captureException(new TypeError('no seat'));
  expect(sent.map(({ event }) => [event.fingerprint, event.level])).toEqual([
    [['/front/v1/account/tmc/login', '7'], 'warning'],
    [['/front/v1/account/tmc/login', '7'], 'warning'],
    [['/front/v1/order', '901'], 'error'],
    [['{{ default }}', '401'], 'error'],
    [undefined, undefined],
  ]);
});

it('sends at most 64 kB at once in a way that outlives the page, since browsers refuse more', () => {
  const sent = receiveReports();
  setConsent(true);
  errorReport.init(options);
  errorReport.startSending();
  // Each character takes 3 bytes, so a report has a bit more than 12,000 bytes. Four stay below
  // the limit of 60,000 in `sendReport`, and the fifth exceeds it. The loop gives no request time
  // to finish, so the sizes add up. Equal messages are all sent, as only exceptions are checked
  // for repeats.
  for (let count = 0; count < 10; count++) errorReport.captureMessage('票'.repeat(4000));
  const kept = sent.filter(({ keepalive }) => keepalive);
  expect(sent).toHaveLength(10);
  expect(kept.length).toBeGreaterThan(2);
  expect(kept.reduce((sum, { bytes }) => sum + bytes, 0)).toBeLessThanOrEqual(64 * 1024);
});

it.each(['', 'reports.example', 'https://reports.example/4', 'https://key@reports.example'])(
  'sends nothing without a complete address of the server: "%s"',
  dsn => {
    const sent = receiveReports();
    setConsent(true);
    // Also clears the address that an earlier `init` has set, so `captureException` returns
    // without queuing anything.
    errorReport.init({ ...options, dsn });
    errorReport.startSending();
    errorReport.captureException(new Error('no seat'));
    expect(sent).toEqual([]);
  },
);
