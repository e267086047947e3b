/*
 * Sends requests through the complete list of interceptors and checks what reaches the gateway,
 * the caller and the user. The popup service and the sign-in service are replaced by spies, while
 * the session lives in the real `StorageService`. Time is faked, because many rules depend on how
 * long the gateway has been silent. Most tests use `send`, which posts a request, answers it and
 * returns its outcome. Tests about waiting or repeated requests drive the testing controller
 * themselves.
 */
import { receiveReports } from '@testing/report-server';
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, TestRequest, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { retry, switchMap } from 'rxjs';
import { environment } from '../config/environment';
import { PopWindowService } from '../feedback/pop-window.service';
import { errorReport } from '../reporting/error-report';
import { AuthService } from '../session/auth.service';
import { setConsent } from '../session/consent';
import { StorageService } from '../session/storage.service';
import { loadSilently } from './load-silently';
import { skipErrorPopup } from './skip-error-popup';
import { AppError, ErrorType } from './app-error';
import { httpInterceptors } from './interceptors';

const windows = { show: vi.fn() };
/**
 * This stub only records the call. The stored tokens stay, so a test that needs a signed-out user
 * clears them itself.
 */
const auth = { notifyAuthInvalid: vi.fn() };
const session = { accountToken: 'account-1', employeeToken: 'employee-1' };
let gateway: HttpTestingController;
let logged: ReturnType<typeof vi.spyOn>;

beforeEach(async () => {
  // Comes first, so that timers started by the interceptors are fake, too.
  vi.useFakeTimers();
  vi.clearAllMocks();
  logged = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors(httpInterceptors)),
      provideHttpClientTesting(),
      { provide: PopWindowService, useValue: windows },
      { provide: AuthService, useValue: auth },
    ],
  });
  gateway = TestBed.inject(HttpTestingController);
  // Must finish before a test sends anything, because the session headers come from these tokens.
  await TestBed.inject(StorageService).cacheAccountLoginResult(session);
});
afterEach(() => {
  vi.useRealTimers();
  // Puts back what tests replace with `spyOn`, such as `navigator.onLine`; otherwise the next test
  // could start offline.
  vi.restoreAllMocks();
});

/** Sends a request, answers it with `answer` and waits for the interceptors. */
async function send(
  answer: (request: TestRequest) => unknown,
  url = '/front/v1/x',
  body: unknown = {},
): Promise<{ sent: TestRequest; result: Promise<unknown> }> {
  // Success and failure both resolve this promise, so a test awaits an `AppError` like any other
  // value. It is returned inside an object: returned directly, it would make `send` wait for the
  // response, too.
  const result = new Promise<unknown>(done => {
    TestBed.inject(HttpClient).post(url, body).subscribe({ next: done, error: done });
  });
  // The interceptors work asynchronously before they pass a request on. Without this step, the
  // gateway would not have it yet.
  await vi.advanceTimersByTimeAsync(0);
  const sent = gateway.expectOne(() => true);
  // Not awaited: an answer may be asynchronous, for instance to let time pass first. Tests wait
  // for its effect through `result`.
  answer(sent);
  await vi.advanceTimersByTimeAsync(0);
  return { sent, result };
}
const envelope = (code: unknown, message?: string, data?: unknown) => (request: TestRequest) =>
  request.flush({ code, message, data });
/**
 * The errors handed to the popup, in the order in which the windows were opened.
 */
const shown = (): AppError[] => windows.show.mock.calls.map(([options]) => options.componentProps.error);

it('a successful response emits its data, and a file its content', async () => {
  expect(await (await send(envelope(0, '', [1, 2]))).result).toEqual([1, 2]);
  expect(await (await send(r => r.flush([{ code: 'SHA' }]), 'assets/json/area.json')).result).toEqual([
    { code: 'SHA' },
  ]);
});

it('null and the date 0001-01-01 count as missing fields, and a response without data emits null', async () => {
  // The expected value shows the limits of this rule: `pictures` and both dates disappear, but the
  // price 0, `canBookingOnLine`, the null in the list and `nationality` stay. `toStrictEqual` is
  // needed, since `toEqual` would also accept a field that is present but undefined.
  const noDates = { auditDate: '0001-01-01T00:00:00', auditTime: '0001-01-01 00:00:00+08:00' };
  const rooms = [{ pictures: null, plan: { price: 0, canBookingOnLine: null, ...noDates } }, null];
  expect(await (await send(envelope(0, '', { rooms, nationality: null }))).result).toStrictEqual({
    rooms: [{ plan: { price: 0, canBookingOnLine: null } }, null],
    nationality: null,
  });
  expect(await (await send(envelope(0, ''))).result).toBeNull();
});

it('fare data that is sent back to the gateway stays unchanged', async () => {
  const extraInfo = { basis: 'YRT', corpCode: null, rules: [{ from: '0001-01-01' }] };
  const fares = [{ extraInfo }, { extraInfo: null }];
  // The response is a copy, so that a change made to it in place can't also change the expected
  // value.
  expect(await (await send(envelope(0, '', structuredClone(fares)))).result).toStrictEqual(fares);
});

describe('each failure becomes an AppError with one reaction', () => {
  const offline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const lost = (request: TestRequest) => request.error(new ProgressEvent('error'));
  // Each row holds a title, the answer, the expected type, code and message, and the reaction.
  // "caller" stands for neither a popup nor the sign-in page.
  const cases: [string, (request: TestRequest) => unknown, ErrorType, number, string, string][] = [
    [
      'a business error is left to the caller',
      envelope(3, '余额不足'),
      ErrorType.business,
      3,
      '余额不足',
      'caller',
    ],
    [
      'a system error opens the error popup',
      envelope(80, '维护中'),
      ErrorType.system,
      80,
      '维护中',
      'window',
    ],
    [
      'a system error without a message opens the error popup with the default text',
      envelope(99, ''),
      ErrorType.system,
      99,
      '网络异常，请稍后重试',
      'window',
    ],
    [
      'a refusal without a message has a default text',
      envelope(3, ''),
      ErrorType.business,
      3,
      '请求失败，请稍后重试',
      'caller',
    ],
    [
      'an expired login opens the sign-in page',
      envelope(1120, '登录失效'),
      ErrorType.auth,
      1120,
      '登录失效',
      'sign-in',
    ],
    [
      'a response code that is not a number opens the error popup',
      envelope('?'),
      ErrorType.unknown,
      902,
      '服务器响应异常，请稍后重试',
      'window',
    ],
    [
      'a response without a code opens the error popup',
      r => r.flush({ message: '', data: [] }),
      ErrorType.unknown,
      902,
      '服务器响应异常，请稍后重试',
      'window',
    ],
    [
      'an empty response opens the error popup',
      r => r.flush(null, { status: 200, statusText: 'OK' }),
      ErrorType.unknown,
      902,
      '服务器响应异常，请稍后重试',
      'window',
    ],
    [
      'an HTTP error with a message in its body shows that message',
      r => r.flush({ status: 404, message: '没有此接口' }, { status: 404, statusText: '' }),
      ErrorType.http,
      404,
      '没有此接口',
      'window',
    ],
    [
      'an HTTP 401 from a proxy is a network error, not an expired login',
      r => r.flush('<html>', { status: 401, statusText: '' }),
      ErrorType.http,
      901,
      '网络异常，请稍后重试',
      'window',
    ],
    ['a lost connection opens the error popup', lost, ErrorType.http, 901, '网络异常，请稍后重试', 'window'],
    [
      'a request from an offline device asks the user to check the network settings',
      r => {
        // The phone goes offline only after the request has been sent. The network state at the
        // moment of failure decides between code 900 here and 901 in the row above.
        offline();
        lost(r);
      },
      ErrorType.http,
      900,
      '客户端网络错误,请检查网络设置! ',
      'window',
    ],
    [
      'a request without a response fails with a timeout after 60 seconds',
      () => vi.advanceTimersByTimeAsync(60_000),
      ErrorType.http,
      10005,
      '请求超时',
      'window',
    ],
  ];
  it.each(cases)('%s', async (_name, answer, errorType, code, message, reaction) => {
    const error = await (await send(answer)).result;
    expect(error).toBeInstanceOf(AppError);
    expect(error).toMatchObject({ errorType, code, message });
    // The popup and the caller get equal errors, so both show the same text.
    expect(shown()).toEqual(reaction === 'window' ? [error] : []);
    expect(auth.notifyAuthInvalid).toHaveBeenCalledTimes(reaction === 'sign-in' ? 1 : 0);
  });
});

it('ten failures at once open one window, and an expired login among them still ends the session', async () => {
  // The clock stands still during the loop, so all ten failures fall into one moment. The ninth is
  // the expired login: it must get through although a window has already been opened.
  for (let i = 0; i < 10; i++) await send(envelope(i === 8 ? 1120 : 99, '系统繁忙'));
  await send(envelope(5, '业务'));
  expect(shown()).toHaveLength(1);
  expect(auth.notifyAuthInvalid).toHaveBeenCalledOnce();
});

it.each([
  ['gets lost', (request: TestRequest) => request.error(new ProgressEvent('error'))],
  ['gets a fault of the gateway', envelope(99, '系统繁忙')],
])(
  'a request that %s each time, and whose page shows it, is reported once a minute',
  async (_title, fail) => {
    const reports = receiveReports();
    setConsent(true);
    // Consent outlasts the test, so it is withdrawn even if an expectation below fails.
    onTestFinished(() => setConsent(false));
    errorReport.init({ release: 'v1', dsn: 'https://key@reports.example/4', tracesSampleRate: 0 });
    errorReport.startSending();
    const request = async (url: string) => {
      TestBed.inject(HttpClient)
        .post(url, {}, { context: skipErrorPopup('all').context })
        .subscribe({ error: () => undefined });
      await vi.advanceTimersByTimeAsync(0);
      fail(gateway.expectOne(() => true));
    };
    // The second "/seats" comes within the same minute and isn't reported, while "/payment" is
    // counted separately. After 60 seconds "/seats" is reported again, which makes three reports
    // for four failures.
    for (const url of ['/seats', '/seats', '/payment']) await request(url);
    await vi.advanceTimersByTimeAsync(60_000);
    await request('/seats');
    expect(reports.map(({ event }) => event.extra.url)).toEqual(['/seats', '/payment', '/seats']);
    expect(shown()).toEqual([]);
  },
);

it('a repeated request that fails again opens one window', async () => {
  TestBed.inject(HttpClient)
    .post('/front/v1/x', {})
    .pipe(retry(2))
    .subscribe({ error: () => undefined });
  for (let attempt = 0; attempt < 3; attempt++) {
    // `retry(2)` leads to three attempts. Unlike the ten failures above, they lie 600 ms apart, so
    // the single window doesn't depend on failures happening at the same moment.
    await vi.advanceTimersByTimeAsync(600);
    envelope(99, '系统繁忙')(gateway.expectOne(() => true));
  }
  await vi.advanceTimersByTimeAsync(600);
  expect(shown()).toHaveLength(1);
});

it.each([
  ['lost', [98, 80]],
  ['refused', [99, 98]],
  ['all', []],
] as const)(
  'skipErrorPopup for "%s" leaves these codes to the error popup: %j',
  async (skipped, expected) => {
    // The order of these codes is also the order of the expected lists. Each code serves as its
    // own message, so no window is held back for repeating a text.
    for (const code of [99, 98, 80]) {
      TestBed.inject(HttpClient)
        .post('/front/v1/x', {}, { context: skipErrorPopup(skipped).context })
        .subscribe({ error: () => undefined });
      await vi.advanceTimersByTimeAsync(600);
      envelope(code, String(code))(gateway.expectOne(() => true));
      await vi.advanceTimersByTimeAsync(600);
    }
    expect(shown().map(({ code }) => code)).toEqual(expected);
  },
);

it('silent requests are repeated if they get lost, and show no failure, also those that follow them', async () => {
  const client = TestBed.inject(HttpClient);
  const failed = vi.fn();
  const answer = async (path: string, response: (request: TestRequest) => unknown) => {
    // Long enough for the pause before a lost request is repeated. The first request is lost twice
    // and succeeds at the third attempt.
    await vi.advanceTimersByTimeAsync(3000);
    response(gateway.expectOne(path));
    await vi.advanceTimersByTimeAsync(0);
  };
  const load = (path: string) => client.post(path, {});
  // The second request starts in `switchMap`, long after the callback has returned, and still has
  // to count as silent.
  loadSilently(() =>
    load('/front/v1/orders')
      .pipe(switchMap(() => load('/front/v1/prices')))
      .subscribe({ error: failed }),
  );
  for (let attempt = 0; attempt < 2; attempt++) {
    await answer('/front/v1/orders', request => request.error(new ProgressEvent('error')));
  }
  await answer('/front/v1/orders', envelope(0));
  await answer('/front/v1/prices', envelope(1120, '登录失效'));
  // The caller learns of the failure even though the user doesn't: only the popup and the sign-in
  // page are held back.
  expect(failed).toHaveBeenCalledOnce();
  expect([shown(), auth.notifyAuthInvalid.mock.calls]).toEqual([[], []]);
  // The next tap of the user ends the expired session.
  await send(envelope(1120, '登录失效'));
  expect(auth.notifyAuthInvalid).toHaveBeenCalledOnce();
});

it('a request that was silent at first shows its failure when the user repeats it', async () => {
  // Created once and subscribed to twice, first inside `loadSilently` and then outside. Silence
  // therefore has to be decided at each subscription, not when the request is created.
  const order$ = TestBed.inject(HttpClient).post('/front/v1/order', {});
  const fail = async () => {
    order$.subscribe({ error: () => undefined });
    await vi.advanceTimersByTimeAsync(0);
    envelope(99, '系统繁忙')(gateway.expectOne(() => true));
    await vi.advanceTimersByTimeAsync(600);
  };
  await loadSilently(fail);
  expect(shown()).toEqual([]);
  await fail();
  expect(shown()).toHaveLength(1);
});

it('a message that is already on the screen does not open another window', async () => {
  let close = (): void => undefined;
  // The first window stays open until `close` is called, because its promise is pending. Later
  // calls return nothing, so those windows count as closed.
  windows.show.mockImplementationOnce(() => new Promise<void>(done => (close = done)));
  const fail = async (message: string) => {
    await send(envelope(99, message));
    await vi.advanceTimersByTimeAsync(600);
  };
  // The second message equals the one on the screen and is dropped. The third differs and opens a
  // window of its own.
  for (const message of ['系统繁忙', '系统繁忙', '系统维护中']) await fail(message);
  expect(shown().map(error => error.message)).toEqual(['系统繁忙', '系统维护中']);
  close();
  // Once the first window has closed, the same text may appear again, as the third window.
  await fail('系统繁忙');
  expect(shown()).toHaveLength(3);
});

it.each([
  ['the previous user', session],
  ['a signed-out user', undefined],
])(
  'a late "login expired" response to %s does not end the current session',
  async (_name, previousSession) => {
    if (!previousSession) await TestBed.inject(StorageService).clearUserToken();
    // The session changes between request and response: the request left with the old tokens or
    // none, and the response arrives when "b" is signed in. Ending the session now would sign out
    // the wrong user.
    const late = send(async request => {
      await TestBed.inject(StorageService).cacheAccountLoginResult({ accountToken: 'b', employeeToken: 'b' });
      request.flush({ code: 1120, message: '登录失效' });
      await vi.advanceTimersByTimeAsync(0);
    });
    // The late request itself still fails as an expired login.
    expect(await (await late).result).toMatchObject({ errorType: ErrorType.auth });
    expect(auth.notifyAuthInvalid).not.toHaveBeenCalled();
  },
);

it('an expired login finishes the work for its user, ends the session, and then fails the request', async () => {
  const steps: string[] = [];
  auth.notifyAuthInvalid.mockImplementationOnce(() => void steps.push('login ended'));
  // The second argument is work that still needs the old session, so it has to finish before the
  // login ends. The caller's error handler comes last and finds the session already ended.
  const options = skipErrorPopup('all', async () => void steps.push('done for the user'));
  TestBed.inject(HttpClient)
    .post('/front/v1/x', {}, { context: options.context })
    .subscribe({ error: () => steps.push('failed') });
  await vi.advanceTimersByTimeAsync(0);
  envelope(1120, '登录失效')(gateway.expectOne(() => true));
  await vi.advanceTimersByTimeAsync(0);
  expect(steps).toEqual(['done for the user', 'login ended', 'failed']);
});

it.each([
  ['/front/v1/account/tmc/loginVerificationCode', '账号未授权', '账号未授权'],
  ['/front/v1/account/login/checkPasswordLoginStatus', '', '登录失败，请重试'],
])(
  'a refused sign-in (%s) is shown by its page, not as an expired login',
  async (url, message, shownText) => {
    // A sign-in normally starts without a session. The next test covers one that still carries old
    // tokens.
    await TestBed.inject(StorageService).clearUserToken();
    const { result } = await send(envelope(401, message), url);
    expect(await result).toMatchObject({ errorType: ErrorType.business, message: shownText });
    expect(auth.notifyAuthInvalid).not.toHaveBeenCalled();
  },
);

// In the second row one token is empty: a single remaining token is enough to count as an old
// session.
it.each([session, { accountToken: 'account-1', employeeToken: '' }])(
  'a sign-in that is refused because of the old session %o ends that session',
  async old => {
    await TestBed.inject(StorageService).cacheAccountLoginResult(old);
    const { result } = await send(envelope(1120), '/front/v1/account/tmc/loginPassword');
    expect(await result).toMatchObject({ errorType: ErrorType.auth });
    expect(auth.notifyAuthInvalid).toHaveBeenCalledOnce();
  },
);

// The columns are the title, the expected flag, the network before and after, and the duration in
// milliseconds. Only the first row proves that nothing was sent. In the last one the phone is
// offline at both ends, too, but within 2 seconds it may have had a network for a moment.
it.each([
  ['had no network before and after it', true, [false, false], 0],
  ['lost its network meanwhile', false, [true, false], 0],
  ['has a network again', false, [false, true], 0],
  ['perhaps had a network meanwhile', false, [false, false], 2000],
])(
  'a failed request of a phone that %s counts as unsent: %s',
  async (_name, isUnsent, [before, after], duration) => {
    // Set before sending, because the state at that time is compared with the state at the
    // failure.
    const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(before);
    const { result } = await send(async request => {
      await vi.advanceTimersByTimeAsync(duration);
      network.mockReturnValue(after);
      request.error(new ProgressEvent('error'));
    });
    expect(await result).toMatchObject({ isUnsent });
  },
);

it('failures of background requests show nothing', async () => {
  // Even an expired login is ignored here, so a background request can't send the user to the
  // sign-in page.
  await send(envelope(1120), '/front/v1/employee/getEmployeeRoles');
  await send(envelope(99), '/front/v1/employee/fetchInvitation');
  expect(shown()).toEqual([]);
  expect(auth.notifyAuthInvalid).not.toHaveBeenCalled();
  // This request must show its failure. Its URL contains "FetchInvitation" with a capital F, and only
  // "fetchInvitation" is a background request.
  await send(envelope(99), '/front/v1/employee/batchFetchInvitation');
  expect(shown()).toHaveLength(1);
});

describe('an order', () => {
  const orderUrl = '/front/v1/hotel/placeOrder';
  const timeUrl = '/front/v1/common/getServerDateTime';
  const sentUrls = async () => {
    await vi.advanceTimersByTimeAsync(0);
    // `match` takes the requests off the gateway's list, so each call returns only those sent
    // since the last one. Cancelled requests for the time are left out.
    const sent = gateway.match(() => true).filter(({ cancelled }) => !cancelled);
    return sent.map(({ request }) => request.url);
  };
  const post = (url: string) => {
    const failed = vi.fn();
    TestBed.inject(HttpClient).post(url, {}).subscribe({ error: failed });
    return failed;
  };

  // Without an expected URL, the request itself has to go out at once. The query "?orderId=1/2"
  // contains a slash, which must not hide that the path belongs to an order.
  it.each([
    ['after 8 seconds without a response, asks for the time first', 8000, orderUrl, timeUrl],
    ['soon after a response, is sent at once', 7000, orderUrl, orderUrl],
    ['asks for the time first, but a search never does', 8000, '/front/v1/hotel/searchHotels', undefined],
  ])('%s', async (_title, silence, url, expected = url) => {
    // Gives the app a recent response; the silence is counted from here. Without any response yet,
    // an order would ask for the time first, as in the next tests.
    await send(envelope(0));
    await vi.advanceTimersByTimeAsync(silence);
    post(`${url}?orderId=1/2`);
    expect(await sentUrls()).toEqual([expected === url ? `${url}?orderId=1/2` : expected]);
  });

  it.each([
    ['has come', envelope(0)],
    ['says that the login has expired', envelope(1120, '登录失效')],
    ['is an error', envelope(99, '系统繁忙')],
    ['got lost', (request: TestRequest) => request.error(new ProgressEvent('error'))],
    ['has not come for 25 seconds', () => vi.advanceTimersByTimeAsync(25_000)],
  ])('is sent once the response with the time %s, and then has a whole minute', async (_title, respond) => {
    // No response has come in this test, so the order waits behind the request for the time.
    const failed = post(orderUrl);
    await vi.advanceTimersByTimeAsync(0);
    const time = gateway.expectOne(timeUrl);
    expect(time.request.headers.get('Authorization')).toBe('Bearer employee-1');
    // Awaited because the last row lets 25 seconds pass. Its repeated requests for the time are
    // cancelled by then, so only the order remains.
    await respond(time);
    expect(await sentUrls()).toEqual([orderUrl]);
    // The order's minute starts when it is sent, not when the user taps: nothing happens after 59
    // seconds, and it times out at 60. The failed requests for the time show nothing, not even the
    // expired login.
    await vi.advanceTimersByTimeAsync(59_000);
    expect([failed.mock.calls, shown(), auth.notifyAuthInvalid.mock.calls]).toEqual([[], [], []]);
    await vi.advanceTimersByTimeAsync(1000);
    expect(failed).toHaveBeenCalledOnce();
  });

  it('asks for the time every 2.5 seconds until one response has come, and leaves no timer or request', async () => {
    post(orderUrl);
    await vi.advanceTimersByTimeAsync(5000);
    // After 5 seconds there are three requests, sent at 0, 2.5 and 5 seconds.
    const asked = gateway.match(timeUrl);
    // Even a 502 is enough to release the order, since it proves that the connection works.
    asked[1].flush(null, { status: 502, statusText: '' });
    // The answered request counts as cancelled, too: the testing controller sets the flag whenever
    // a subscription ends.
    expect(asked.map(({ cancelled }) => cancelled)).toEqual([true, true, true]);
    envelope(0)(gateway.expectOne(orderUrl));
    // The time limit of the order must be gone as well once its response has come.
    expect(vi.getTimerCount()).toBe(0);
  });

  it('is not sent if the user leaves while the app waits for the time', async () => {
    const order = TestBed.inject(HttpClient).post(orderUrl, {}).subscribe();
    // The second request for the time went out at 2.5 seconds, so a running request and a running
    // timer both have to be stopped.
    await vi.advanceTimersByTimeAsync(3000);
    order.unsubscribe();
    expect([vi.getTimerCount(), await sentUrls()]).toEqual([0, []]);
  });

  it('counts as unsent if the phone loses its network before the order is sent', async () => {
    const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
    const failed = post(orderUrl);
    // Less than 2.5 seconds, so that exactly one request for the time is open below.
    await vi.advanceTimersByTimeAsync(2000);
    network.mockReturnValue(false);
    // The failure of the first request releases the order, which then starts without a network.
    // The state when the order is sent counts, not the state when the user tapped.
    for (const url of [timeUrl, orderUrl]) gateway.expectOne(url).error(new ProgressEvent('error'));
    expect(failed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ isUnsent: true }));
  });

  it('is not sent hours later, if the phone was locked while the app waited for the time', async () => {
    const failed = post(orderUrl);
    await vi.advanceTimersByTimeAsync(0);
    // Moves the clock by an hour without running any timers, as on a phone that was asleep. The
    // age of the order therefore has to be checked by the clock when the wait ends.
    vi.setSystemTime(Date.now() + 3_600_000);
    gateway.expectOne(timeUrl).error(new ProgressEvent('error'));
    expect(await sentUrls()).toEqual([]);
    expect(failed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ isUnsent: true }));
  });

  it('has no response yet: only requests that the app sends by itself wait for it, after 8 seconds', async () => {
    const [ownUrl, userUrl] = ['/front/v1/common/getAppUpdateOperation', '/front/v1/hotel/searchHotels'];
    const postBoth = () => [ownUrl, userUrl].forEach(post);
    // A fresh response lets the order go out at once, without a request for the time.
    await send(envelope(0));
    post(orderUrl);
    await vi.advanceTimersByTimeAsync(0);
    const order = gateway.expectOne(orderUrl);
    postBoth();
    expect(await sentUrls()).toEqual([ownUrl, userUrl]);
    // From now on the app's own request is held back, while the search of the user still goes out.
    // The exact list also shows that the app doesn't ask for the time meanwhile.
    await vi.advanceTimersByTimeAsync(8000);
    postBoth();
    expect(await sentUrls()).toEqual([userUrl]);
    // Any end of the order, here a lost connection, releases the request that was held back.
    order.error(new ProgressEvent('error'));
    expect(await sentUrls()).toEqual([ownUrl]);
  });

  it('has a new id each time, but none in phone apps', async () => {
    const ids = async () => {
      const { sent } = await send(envelope(0), orderUrl);
      return sent.request.headers.get('X-Request-Id');
    };
    // Without this response, the app would first ask for the time, and `send` would find that
    // request instead of the order.
    await send(envelope(0));
    const [first, second] = [await ids(), await ids()];
    expect(first).toMatch(/^\w{32}$/);
    expect(second).not.toBe(first);
    // A gateway address in `environment` makes the app behave like a phone app here. The object is
    // shared, so the line below resets it after the test.
    environment.baseUrl = 'https://gateway.example';
    onTestFinished(() => void (environment.baseUrl = ''));
    await send(envelope(0));
    expect(await ids()).toBeNull();
  });
});

describe('while the user waits for searches, the app asks a silent gateway for the time', () => {
  const searchUrl = '/front/v1/hotel/searchHotels';
  const orderUrl = '/front/v1/hotel/placeOrder';
  const post = (url: string) =>
    TestBed.inject(HttpClient)
      .post(url, {})
      .subscribe({ error: () => undefined });
  let asks: TestRequest[];
  /** Waits 40 s, and returns after how many seconds the app has asked for the time. */
  const collectAsks = async () => {
    asks = [];
    const times: number[] = [];
    // Checks 80 times, every half second. `match` removes what it returns, so no request is
    // counted twice.
    for (let time = 0.5; time <= 40; time += 0.5) {
      await vi.advanceTimersByTimeAsync(500);
      for (const ask of gateway.match('/front/v1/common/getServerDateTime')) {
        times.push(time);
        asks.push(ask);
      }
    }
    return times;
  };

  // If the last response is old, the app asks after 2.5 seconds and then twice more, 10 seconds
  // apart. After a recent response, the first of these moments passes without a request, and the
  // series starts at 12.5 seconds. Nothing follows the third request within the 40 seconds.
  it.each([
    ['the last response is old', 8000, [2.5, 12.5, 22.5]],
    ['the last response came just before', 1000, [12.5, 22.5, 32.5]],
  ])('at most three times: %s', async (_title, silence, expected) => {
    await send(envelope(0));
    await vi.advanceTimersByTimeAsync(silence);
    // Two searches share one series; with a series for each, every time would occur twice.
    const searches = [searchUrl, searchUrl].map(post);
    expect(await collectAsks()).toEqual(expected);
    // Only one of these requests is open at a time.
    expect(asks.filter(({ cancelled }) => !cancelled)).toHaveLength(1);
    // Leaving both searches has to stop the series and their time limits.
    searches.forEach(search => search.unsubscribe());
    expect(vi.getTimerCount()).toBe(0);
  });

  it('but not while an order waits for its response', async () => {
    await send(envelope(0));
    [searchUrl, orderUrl].forEach(post);
    expect(await collectAsks()).toEqual([]);
    // The search is still open after the first 40 seconds, so once the order has ended, the count
    // starts anew and the app asks 2.5 seconds later.
    gateway.expectOne(orderUrl).error(new ProgressEvent('error'));
    expect((await collectAsks())[0]).toBe(2.5);
  });
});

describe('after a silence, a connection that the server has closed', () => {
  const searchUrl = '/front/v1/hotel/searchHotels';
  const lose = (request: TestRequest) => request.error(new ProgressEvent('error'));

  it('costs a search nothing: it is sent again, once', async () => {
    const done = vi.fn();
    const search = async () => {
      // 8 seconds of silence are the precondition for sending a lost search again.
      await vi.advanceTimersByTimeAsync(8000);
      TestBed.inject(HttpClient).post(searchUrl, {}).subscribe({ next: done, error: done });
      await vi.advanceTimersByTimeAsync(0);
      lose(gateway.expectOne(searchUrl));
    };
    await send(envelope(0));
    await search();
    envelope(0, '', '酒店')(gateway.expectOne(searchUrl));
    await search();
    // The repeated request is lost as well. There is no third attempt, and the caller gets the
    // error.
    lose(gateway.expectOne(searchUrl));
    gateway.expectNone(searchUrl);
    expect(done.mock.calls).toEqual([['酒店'], [expect.any(AppError)]]);
    // The losses that a repeat made up for open no window; only the final failure does.
    expect(shown()).toHaveLength(1);
  });

  // Each row breaks one condition for a repeat: a silence of 8 seconds, no response at all, a loss
  // right after sending, and a network.
  it.each<[string, number, string, (request: TestRequest) => unknown]>([
    ['was sent soon after a response', 7000, searchUrl, lose],
    ['got a response', 8000, searchUrl, r => r.flush(null, { status: 502, statusText: '' })],
    [
      'may have reached the gateway',
      8000,
      searchUrl,
      async r => {
        // A connection closed earlier fails at once. After 2 seconds the gateway may already have
        // the request, so it must not be sent twice.
        await vi.advanceTimersByTimeAsync(2000);
        lose(r);
      },
    ],
    [
      'has no network',
      8000,
      searchUrl,
      r => {
        vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
        lose(r);
      },
    ],
  ])('fails a request at once that %s', async (_title, silence, url, fail) => {
    await send(envelope(0));
    await vi.advanceTimersByTimeAsync(silence);
    const { result } = await send(fail, url);
    await vi.advanceTimersByTimeAsync(0);
    gateway.expectNone(url);
    expect(await result).toBeInstanceOf(AppError);
  });
});

describe('session headers', () => {
  const names = ['AccountToken', 'Authorization', 'movari_client_type', 'movari_client_app_version'];
  const headersFor = async (url: string) => {
    const { sent } = await send(envelope(0), url);
    return names.map(name => sent.request.headers.get(name));
  };

  it('go to the gateway and to shipped files only', async () => {
    const all = ['account-1', 'Bearer employee-1', 'WebH5', environment.version];
    expect(await headersFor('/front/v1/x')).toEqual(all);
    expect(await headersFor(`${location.origin}/front/v1/x`)).toEqual(all);
    expect(await headersFor('assets/json/area.json')).toEqual(all);
    const none = [null, null, null, null];
    expect(await headersFor('https://pictures.example/upload')).toEqual(none);
    // This address begins with the app's own origin but names another host. Comparing only the
    // beginning would send the tokens there.
    expect(await headersFor(`${location.origin}.attacker.example/x`)).toEqual(none);
    // Without tokens, the client type and version are left out, too.
    await TestBed.inject(StorageService).clearUserToken();
    expect(await headersFor('/front/v1/x')).toEqual(none);
  });

  it('leave out the account when the token of another user is tried', async () => {
    // The caller's own token has to win over the stored one. The empty `AccountToken` removes that
    // header, so that the stored account isn't sent along with another user's token.
    const options = { headers: { Authorization: 'Bearer other', AccountToken: '' } };
    TestBed.inject(HttpClient).post('/front/v1/x', {}, options).subscribe();
    await vi.advanceTimersByTimeAsync(0);
    const { headers } = gateway.expectOne(() => true).request;
    expect([headers.get('Authorization'), headers.has('AccountToken')]).toEqual(['Bearer other', false]);
  });

  it('leave out an empty token', async () => {
    // Only the header of the empty token is missing; the other three are sent as usual.
    await TestBed.inject(StorageService).cacheAccountLoginResult({ accountToken: '', employeeToken: 'link' });
    expect(await headersFor('/front/v1/x')).toEqual([null, 'Bearer link', 'WebH5', environment.version]);
  });
});

it('the log of a failed request contains no secrets', async () => {
  const body = {
    mobile: '13800138000',
    newPassword: 'p1',
    code: 'w1',
    card: [{ cvv2: '123', cardNo: '6222', bank: 'ICBC' }],
    captchaCode: 'AB12',
    payment: { cardId: 'k1', cardHolderName: '林知远', expiredDate: '0829', mobile: '13900139000' },
  };
  await send(envelope(3, '拒绝'), '/front/v1/account/tmc/loginWechat', body);
  const text = JSON.stringify(logged.mock.calls);
  // Proves that the body was logged at all; otherwise the checks below would pass on an empty log.
  expect(text).toContain('ICBC');
  // The quotation mark after "123" ties the search to the end of a JSON string, so that the digits
  // may occur inside other values.
  for (const secret of [
    'p1',
    'w1',
    '123"',
    '6222',
    'AB12',
    'account-1',
    'employee-1',
    '林知远',
    '0829',
    '13900139000',
  ]) {
    expect(text).not.toContain(secret);
  }
});
