/*
 * Tests the sign-in state in `AuthService` together with the real storage and HTTP interceptors,
 * while the gateway, router, alerts and clock are controlled by the tests. A test stores a session
 * with `signIn`, starts an operation, and calls `settle` so that pending promises finish and the
 * request reaches the gateway. It then responds with `answer` or `take` and checks what was
 * published, stored or shown. Without the `settle` in between, there may be no request to answer
 * yet. The mocks are shared by all tests, and their calls are cleared before each one.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, TestRequest, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { StorageKeys } from '../constants/storage-keys';
import { AlertService } from '../feedback/alert.service';
import { LoadingService } from '../feedback/loading.service';
import { PopWindowService } from '../feedback/pop-window.service';
import { httpInterceptors } from '../http/interceptors';
import { RouterService } from '../navigation/router.service';
import { AuthService } from './auth.service';
import { KeyValueStore } from './key-value-store';
import { PageDataService } from './page-data.service';
import type { LoginUser } from './records';
import { StorageService } from './storage.service';
import { BrowserTabSessionService } from './browser-tab-session.service';

/**
 * By default the user is on a page that needs a login. Tests that replace `getCurrentUrl` by a spy
 * get this one back through `restoreAllMocks`.
 */
const router = { navigateRoot: vi.fn(), getCurrentUrl: () => '/tabs/tmc' };
/**
 * Nothing is ever displayed: a test plays the user by calling the callbacks found in the recorded
 * options, such as `okCallback`.
 */
const alert = {
  show: vi.fn(),
  dismiss: vi.fn(async () => undefined),
  showAlertWithSingleButton: vi.fn(),
  showCustomMessageAlert: vi.fn(),
  showAlertWithCustomOptions: vi.fn(),
};
const loading = { show: vi.fn(), dismiss: vi.fn(async () => undefined) };

let gateway: HttpTestingController;
let auth: AuthService;
let storage: StorageService;

/**
 * Even with 0 milliseconds, this runs the timers that are due and lets promise callbacks finish.
 */
const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
const employee = (id: string, corpType = 'Corporation'): LoginUser => ({
  id,
  corpId: 'c',
  corpConfig: { corpType },
});
/**
 * Writes the tokens to the storage as a finished sign-in would, without a request. The employee
 * token is the one that requests carry in their `Authorization` header.
 */
const signIn = async (employeeToken: string, accountToken = 'account') => {
  await storage.cacheAccountLoginResult({ accountToken, employeeToken });
  await settle();
};
/**
 * `match` also removes the requests it finds from the controller's list, so each can be taken only
 * once. If there is none, the result is `undefined` despite the declared type. Cancelled requests
 * are found, too.
 */
const take = (name: string): TestRequest => gateway.match(request => request.url.includes(name))[0];
/**
 * The HTTP status is always a success; the gateway reports refusals by the `code` in the body,
 * such as 1120 for an expired login. Without a waiting request this throws, so it also checks that
 * one was sent.
 */
const answer = async (name: string, data?: unknown, code = 0) => {
  take(name).flush({ code, message: '', data });
  await settle();
};
/** Returns a list that grows by the id of each employee whom `loginUserInfo` emits. */
const published = () => {
  const ids: string[] = [];
  auth.loginUserInfo.subscribe(user => ids.push(user.id));
  return ids;
};

beforeEach(() => {
  // Has to come before the services are created, so that any timers they start are already under
  // the test's control.
  vi.useFakeTimers();
  vi.clearAllMocks();
  for (const level of ['error', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation(() => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors(httpInterceptors)),
      provideHttpClientTesting(),
      { provide: RouterService, useValue: router },
      { provide: AlertService, useValue: alert },
      { provide: LoadingService, useValue: loading },
      { provide: PopWindowService, useValue: { show: vi.fn() } },
    ],
  });
  gateway = TestBed.inject(HttpTestingController);
  storage = TestBed.inject(StorageService);
  auth = TestBed.inject(AuthService);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('the employee query', () => {
  // Answers with errors until no further request follows, and returns how many there were.
  // `settle` doesn't advance the clock here, so a repetition that waited for some time would not
  // be counted.
  const failAll = async (message = '') => {
    for (let sent = 0; ; sent++) {
      const request = take('getEmployeeInfo');
      if (!request) return sent;
      request.flush({ status: 500, message }, { status: 500, statusText: '' });
      await settle();
    }
  };

  it('is repeated five times, and then returns the stored employee', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    await settle();
    const found = vi.fn();
    auth.queryLoginUser().subscribe(found);
    await settle();
    // The first request and its five repetitions.
    expect(await failAll()).toBe(6);
    expect(found).toHaveBeenCalledWith({ ...employee('stored'), isTokenLogin: false });
  });

  it('never returns an employee of another identity', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    await settle();
    // The stored employee still belongs to the identity "one". From here on it must not serve as a
    // substitute when the query fails.
    await storage.switchEmployee('two');
    const found = vi.fn();
    auth.currentUser().subscribe(found);
    await settle();
    await failAll();
    expect(found).toHaveBeenCalledWith(undefined);
    const refreshed = { next: vi.fn(), error: vi.fn() };
    auth.refreshEmployeeInfo().subscribe(refreshed);
    await settle();
    await answer('getBasicInfo', {});
    // A refresh has no substitute either: it ends with an error, where `currentUser` emits
    // `undefined`.
    await failAll();
    expect(refreshed.next).not.toHaveBeenCalled();
    expect(refreshed.error).toHaveBeenCalledOnce();
  });

  it('ends an expired login without a retry', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    const ended = vi.fn();
    const ids = published();
    auth.queryLoginUser().subscribe({ complete: ended });
    await settle();
    await answer('getEmployeeInfo', undefined, 1120);
    expect(ended).toHaveBeenCalledOnce();
    expect(take('getEmployeeInfo')).toBeUndefined();
    // Long enough for the alert, which appears with a delay.
    await settle(3000);
    expect(ids).toEqual([]);
    expect(await storage.getAccountLoginCache()).toBeUndefined();
    expect(await storage.getUser()).toBeUndefined();
    expect(alert.showAlertWithSingleButton).toHaveBeenCalledOnce();
  });

  it('publishes the stored employee at once, and the one of the gateway only if it differs', async () => {
    await signIn('one');
    // The query adds `isTokenLogin` to the employee it returns. Stored without it, the same
    // employee would look changed.
    const stored = { ...employee('one'), isTokenLogin: false };
    storage.saveUserInfoToLocal(stored);
    await settle();
    const names: unknown[] = [];
    auth.loginUserInfo.subscribe(user => names.push(user.corpName));
    void auth.restoreLoginUser();
    const reload = async (user: LoginUser) => {
      auth.queryLoginUser().subscribe();
      await settle();
      await answer('getEmployeeInfo', user);
    };
    await reload(employee('one'));
    expect(names).toEqual([undefined]);
    await reload({ ...employee('one'), corpName: 'new' });
    expect(names).toEqual([undefined, 'new']);

    // After a new sign-in, `loginUserInfo` must emit the employee even if the record hasn't changed.
    void auth.restoreLoginUser();
    await signIn('one');
    await reload(employee('one'));
    expect(names.length).toBe(3);
  });

  it('is not repeated after a minute without a response', async () => {
    await signIn('one');
    const found = vi.fn();
    auth.queryLoginUser().subscribe(found);
    // Lets the request go out first, so that the minute that follows is spent waiting for its
    // response.
    await settle();
    await settle(60_000);
    expect(found).toHaveBeenCalledExactlyOnceWith(undefined);
    expect(take('getEmployeeInfo').cancelled).toBe(true);
  });

  it('keeps the stored employee of another user who has signed in in another tab', async () => {
    await signIn('one');
    const browserTab = TestBed.inject(BrowserTabSessionService);
    // `reloadTab` is private, hence the cast. The mock keeps the test page from being reloaded.
    const reloadTab = vi.spyOn(browserTab as unknown as { reloadTab(): void }, 'reloadTab').mockReturnValue();
    browserTab.watch();
    auth.queryLoginUser().subscribe();
    await settle();
    // Another user signs in in another browser tab. This tab can learn of it only from the device's storage.
    const device = TestBed.inject(KeyValueStore);
    await device.set(StorageKeys.accountLoginResult, { accountToken: 'other', employeeToken: 'two' });
    await device.set(StorageKeys.loginUser, employee('two'));
    // The response was requested with the token of "one" and arrives after the other user's record
    // was stored. It must not overwrite that record.
    await answer('getEmployeeInfo', employee('one'));
    expect(await storage.getUser()).toEqual(employee('two'));
    expect(reloadTab).toHaveBeenCalled();
  });

  it('publishes nothing if the identity has changed in the meantime', async () => {
    await signIn('one');
    const ids = published();
    auth.queryLoginUser().subscribe();
    await settle();
    const late = take('getEmployeeInfo');
    await storage.switchEmployee('two');
    // Cancelling the request and ignoring its response are both fine. The check is needed because
    // flushing a cancelled request throws.
    if (!late.cancelled) late.flush({ code: 0, data: employee('old') });
    await settle();
    expect(ids).toEqual([]);
  });
});

it('refreshEmployeeInfo rejects an employee other than the expected one', async () => {
  await signIn('one');
  const ids = published();
  const refresh = (expectedId: string) => {
    const outcome = vi.fn();
    auth.refreshEmployeeInfo(expectedId).subscribe({ next: outcome, error: () => outcome('failed') });
    return outcome;
  };
  // The gateway returns the employee "other" in both rounds, and only the second round expects it.
  for (const [expected, result] of [
    ['wanted', 'failed'],
    ['other', true],
  ] as const) {
    const outcome = refresh(expected);
    await settle();
    await answer('getBasicInfo', { mobile: '1' });
    await answer('getEmployeeInfo', employee('other'));
    expect(outcome).toHaveBeenCalledExactlyOnceWith(result);
  }
  // One entry for two rounds: the rejected employee was not published.
  expect(ids).toEqual(['other']);
  // Each round has already taken one such request, so a refresh asks for the account again even if
  // its record is known, but not twice.
  expect(take('getBasicInfo'), 'the account is asked for once').toBeUndefined();
});

describe('sign-out', () => {
  it('sends the tokens, and ends the session whatever the response is', async () => {
    await signIn('one');
    await storage.saveValue('e1flight-home', 'kept');
    // Both keys start with the employee's id. The sign-out must tell them apart: what was entered
    // on a page stays, the data of the login goes.
    await storage.saveValue('e1gp-quendar-login-dataone', { isLinkLogin: true });
    auth.updateEmployeeInfo(employee('e1'));
    await settle();
    const changed = vi.fn();
    auth.accountChanged$.subscribe(changed);
    auth.logout();
    // Checked before `settle`: the login page opens at once, without waiting for the storage or
    // the gateway.
    expect(router.navigateRoot).toHaveBeenCalledWith('/auth/login');
    await settle();
    const request = take('logout');
    // The request still carries the old token although the stored session is already gone, so the
    // token has to be read before the session is cleared.
    expect(request.request.headers.get('Authorization')).toBe('Bearer one');
    expect(await storage.getAccountLoginCache()).toBeUndefined();
    // A new subscriber must not receive the employee who has just signed out.
    expect(published()).toEqual([]);
    expect(changed).toHaveBeenCalled();

    await signIn('next');
    // The response to the old sign-out arrives when the next user is signed in. Its code for an
    // expired login must neither end the new session nor show an alert.
    request.flush({ code: 1120, message: '' });
    await settle(3000);
    expect(await storage.getAccountLoginCache()).toMatchObject({ employeeToken: 'next' });
    expect(alert.showAlertWithSingleButton).not.toHaveBeenCalled();
    expect(await storage.getValue('e1flight-home')).toBe('kept');
    expect(await storage.getValue('e1gp-quendar-login-dataone')).toBeUndefined();
  });

  it('shows no error without a connection', async () => {
    await signIn('one');
    auth.logout();
    await settle();
    take('logout').error(new ProgressEvent('error'));
    await settle();
    expect(TestBed.inject(PopWindowService).show).not.toHaveBeenCalled();
  });
});

it('several invalid logins show one alert after a second', async () => {
  await signIn('one');
  auth.notifyAuthInvalid(false);
  auth.notifyAuthInvalid();
  await settle(500);
  auth.notifyAuthInvalid();
  // The session ends immediately; only the alert waits, so that further calls within that second
  // can join it.
  expect(await storage.getAccountLoginCache()).toBeUndefined();
  expect(alert.showAlertWithSingleButton).not.toHaveBeenCalled();
  await settle(3000);
  expect(alert.showAlertWithSingleButton).toHaveBeenCalledOnce();
  const [options] = alert.showAlertWithSingleButton.mock.calls[0];
  expect(options).toMatchObject({ message: '您尚未登录,请登录', backdropDismiss: false });
  options.okCallback();
  expect(router.navigateRoot).toHaveBeenCalledWith('/auth/login');
});

it('a second expired login right after the first shows another alert', async () => {
  await signIn('one');
  auth.notifyAuthInvalid();
  // Just over the second that the alert waits, so the first one has appeared before the next
  // session begins.
  await settle(1100);
  await signIn('two');
  auth.notifyAuthInvalid();
  await settle(1100);
  expect(await storage.getAccountLoginCache()).toBeUndefined();
  expect(alert.showAlertWithSingleButton).toHaveBeenCalledTimes(2);
});

it('a page that sends a request after its session has expired does not make the alert appear twice', async () => {
  const currentUrl = vi.spyOn(router, 'getCurrentUrl');
  const refuseLateRequest = async () => {
    auth.getEmployeeOf('').subscribe({ error: () => undefined });
    await settle();
    await answer('getEmployeeInfo', undefined, 1120);
    await settle(2000);
    // The count covers the whole test, so an unchanged number means that the late request has
    // shown no further alert.
    return alert.showAlertWithSingleButton.mock.calls.length;
  };
  await signIn('one');
  auth.notifyAuthInvalid();
  await settle(1100);
  expect(await refuseLateRequest(), 'while the alert is open').toBe(1);
  // Tells the service that the alert is gone. From here on, only the current page can hold back
  // another one.
  alert.showAlertWithSingleButton.mock.calls[0][0].closed();
  for (const url of ['/auth/login', '/auth/dingtalk']) {
    currentUrl.mockReturnValue(url);
    expect(await refuseLateRequest(), url).toBe(1);
  }
  currentUrl.mockReturnValue('/tabs/tmc');
  expect(await refuseLateRequest(), 'back on a page that needs a login').toBe(2);
});

it('after a session from DingTalk, the alert opens the sign-in through DingTalk once', async () => {
  const expire = async () => {
    // Each round then returns only its own navigation.
    router.navigateRoot.mockClear();
    await signIn('one', '');
    auth.notifyAuthInvalid();
    await settle(1100);
    alert.showAlertWithSingleButton.mock.lastCall![0].okCallback();
    return router.navigateRoot.mock.calls;
  };
  const queryParams = { corpId: 'ding' };
  auth.dingtalkCorpId = 'ding';
  expect(await expire()).toEqual([['/auth/dingtalk', false, { queryParams }]]);
  // The company's id serves for one expiry only. The second session was not started through
  // DingTalk, so its alert leads to the normal login.
  expect(await expire()).toEqual([['/auth/login']]);
  auth.dingtalkCorpId = 'ding';
  // Ending the session also forgets the id that was set just before.
  auth.endSession();
  expect(await expire()).toEqual([['/auth/login']]);
});

it.each([
  ['says so', false, 1],
  ['says nothing if the user has signed in again at once', true, 0],
])('a sign-in that ends an old session without an employee %s', async (_name, isSignedIn, count) => {
  vi.spyOn(router, 'getCurrentUrl').mockReturnValue('/auth/login');
  await signIn('');
  auth.notifyAuthInvalid();
  await settle(500);
  expect(await storage.getAccountLoginCache()).toBeUndefined();
  // 500 ms have passed, so the new session exists before the alert is due. The next step goes to
  // 1500 ms, well past that moment.
  if (isSignedIn) await signIn('new');
  await settle(1000);
  expect(alert.showAlertWithSingleButton).toHaveBeenCalledTimes(count);
});

// Only a session with an employee token but no account token comes from a link. If there is no
// session at all, the answer is still emitted, as false.
it.each([
  [{ accountToken: '', employeeToken: 'e' }, true],
  [{ accountToken: 'a', employeeToken: 'e' }, false],
  [{ accountToken: '', employeeToken: '' }, false],
  [undefined, false],
])('the session %o comes from a link: %s', async (session, expected) => {
  if (session) await storage.cacheAccountLoginResult(session);
  const listener = vi.fn();
  auth.isLoginByToken.subscribe(listener);
  await settle();
  expect(listener).toHaveBeenCalledExactlyOnceWith(expected);
  expect(auth.isTokenLogin).toBe(expected);
});

describe('WeChat binding', () => {
  const markUnbound = () => storage.saveValue(StorageKeys.wechatShouldBind, true);
  // WeChat is recognised by this name in the user agent. The last test of the group overrides it
  // with another browser.
  beforeEach(() => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('MicroMessenger/8.0'));

  it('offers once to replace an older binding', async () => {
    await markUnbound();
    void auth.tryBinding('code');
    await settle();
    await answer('bind', { result: 'FailDueToAccountAlreadyBound' });
    // The mark is removed after the first response already, whether or not the user then replaces
    // the older binding.
    expect(await storage.getValue(StorageKeys.wechatShouldBind)).toBeUndefined();
    alert.showAlertWithCustomOptions.mock.calls[0][0].okCallback();
    await settle();
    const second = take('bind');
    expect(second.request.body).toMatchObject({ code: 'code', coverOldBinding: true });
    // The gateway refuses the replacement for the same reason. The user then gets a plain message,
    // as a second offer could repeat without end.
    second.flush({ code: 0, data: { result: 'FailDueToAccountAlreadyBound' } });
    await settle();
    expect(alert.showAlertWithCustomOptions).toHaveBeenCalledOnce();
    expect(alert.show).toHaveBeenCalledWith({ message: '您的账号已经绑定其他微信，是否覆盖绑定?' });
  });

  it.each<[string, () => unknown]>([
    ['a tap on "不绑定"', () => alert.showCustomMessageAlert.mock.calls[0][0].noCallback()],
    ['the sign-out', () => auth.logout()],
    ['an expired login', () => auth.notifyAuthInvalid()],
  ])('is not offered again after %s', async (_name, happen) => {
    await signIn('one');
    await markUnbound();
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).toHaveBeenCalledOnce();
    happen();
    await settle();
    // The second check happens in the same WeChat browser, so only what `happen` did can prevent
    // another offer. The count therefore stays at 1.
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).toHaveBeenCalledOnce();
  });

  it('is not offered outside WeChat', async () => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Safari');
    // With the mark set, the user agent is the only reason left for not offering the binding.
    await markUnbound();
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).not.toHaveBeenCalled();
  });
});

it('page data is stored per identity, and waits for the first one', async () => {
  const pages = TestBed.inject(PageDataService);
  const read = vi.fn();
  // Nobody is signed in yet, so there is no id for the key. The value is stored as "e1flight-home"
  // once the employee "e1" is known.
  pages.set('flight-home', { from: 'SHA' });
  pages.get('flight-home').subscribe(read);
  await settle();
  expect(read).not.toHaveBeenCalled();
  auth.setLoginUserInfo(employee('e1'));
  await settle();
  expect(read).toHaveBeenLastCalledWith({ from: 'SHA' });
  expect(await storage.getValue('e1flight-home')).toEqual({ from: 'SHA' });
  auth.setLoginUserInfo(employee('e2', 'GovernmentSK'));
  pages.get('flight-home').subscribe(read);
  pages.isGpSk().subscribe(read);
  await settle();
  // The second identity finds no value of the first one. The two reads may finish in either order,
  // so only their presence is compared.
  expect(read.mock.calls.slice(-2).flat()).toEqual(expect.arrayContaining([undefined, true]));
  // Runs while "e2" is signed in, and so must leave the data of "e1" alone.
  await pages.clearUserData();
  expect(await storage.getValue('e1flight-home')).toEqual({ from: 'SHA' });
});
