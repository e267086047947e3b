import { provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { HttpTestingController, TestRequest, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { StorageKeys, unconfirmedOrdersKey, wechatOpenidCacheKey } from '../constants/storage-keys';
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

const router = { navigateRoot: vi.fn(), getCurrentUrl: () => '/tabs/tmc' };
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

const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
const employee = (id: string, corpType = 'Corporation'): LoginUser => ({
  id,
  corpId: 'c',
  corpConfig: { corpType },
});
const signIn = async (employeeToken: string, accountToken = 'account') => {
  await storage.cacheAccountLoginResult({ accountToken, employeeToken });
  await settle();
};
const take = (name: string): TestRequest => gateway.match(request => request.url.includes(name))[0];
const answer = async (name: string, data?: unknown, code = 0) => {
  take(name).flush({ code, message: '', data });
  await settle();
};
/** The ids published from now on, and the latest one before. */
const published = () => {
  const ids: string[] = [];
  auth.loginUserInfo.subscribe(user => ids.push(user.id));
  return ids;
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  for (const level of ['error', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation(() => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptorsFromDi()),
      provideHttpClientTesting(),
      httpInterceptors,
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
  const failAll = async (message = '') => {
    for (let sent = 0; ; sent++) {
      const request = take('getEmployeeInfo');
      if (!request) return sent;
      request.flush({ status: 500, message }, { status: 500, statusText: '' });
      await settle();
    }
  };

  it('is repeated five times and then answers with the stored employee', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    await settle();
    const found = vi.fn();
    auth.queryLoginUser().subscribe(found);
    await settle();
    expect(await failAll()).toBe(6);
    expect(found).toHaveBeenCalledWith({ ...employee('stored'), isTokenLogin: false });
  });

  it('never answers with an employee of another identity', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    await settle();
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
    await failAll();
    expect(refreshed.next).not.toHaveBeenCalled();
    expect(refreshed.error).toHaveBeenCalledOnce();
  });

  it('ends an expired login without a repeat', async () => {
    await signIn('one');
    storage.saveUserInfoToLocal(employee('stored'));
    const ended = vi.fn();
    const ids = published();
    auth.queryLoginUser().subscribe({ complete: ended });
    await settle();
    await answer('getEmployeeInfo', undefined, 1120);
    expect(ended).toHaveBeenCalledOnce();
    expect(take('getEmployeeInfo')).toBeUndefined();
    await settle(3000);
    expect(ids).toEqual([]);
    expect(await storage.getAccountLoginCache()).toBeUndefined();
    expect(await storage.getUser()).toBeUndefined();
    expect(alert.showAlertWithSingleButton).toHaveBeenCalledOnce();
  });

  it('tells of the stored employee at once, and again only what the gateway knows better', async () => {
    await signIn('one');
    const stored = { ...employee('one'), isTokenLogin: false };
    storage.saveUserInfoToLocal(stored);
    await settle();
    const names: unknown[] = [];
    auth.loginUserInfo.subscribe(user => names.push(user.corpName));
    void auth.restoreLoginUser();
    const ask = async (user: LoginUser) => {
      auth.queryLoginUser().subscribe();
      await settle();
      await answer('getEmployeeInfo', user);
    };
    await ask(employee('one'));
    expect(names).toEqual([undefined]);
    await ask({ ...employee('one'), corpName: 'new' });
    expect(names).toEqual([undefined, 'new']);

    // Signed in anew, the same employee counts as news.
    void auth.restoreLoginUser();
    await signIn('one');
    await ask(employee('one'));
    expect(names.length).toBe(3);
  });

  it('is not repeated after a minute without an answer', async () => {
    await signIn('one');
    const found = vi.fn();
    auth.queryLoginUser().subscribe(found);
    await settle();
    await settle(60_000);
    expect(found).toHaveBeenCalledExactlyOnceWith(undefined);
    expect(take('getEmployeeInfo').cancelled).toBe(true);
  });

  it('leaves the record of somebody else whom another tab has signed in meanwhile', async () => {
    await signIn('one');
    const tabs = TestBed.inject(BrowserTabSessionService);
    const startAnew = vi.spyOn(tabs as unknown as { startAnew(): void }, 'startAnew').mockReturnValue();
    tabs.watch();
    auth.queryLoginUser().subscribe();
    await settle();
    // What another tab does reaches this one by the device alone.
    const device = TestBed.inject(KeyValueStore);
    await device.set(StorageKeys.accountLoginResult, { accountToken: 'other', employeeToken: 'two' });
    await device.set(StorageKeys.loginUser, employee('two'));
    await answer('getEmployeeInfo', employee('one'));
    expect(await storage.getUser()).toEqual(employee('two'));
    expect(startAnew).toHaveBeenCalled();
  });

  it('publishes nothing when the identity changed meanwhile', async () => {
    await signIn('one');
    const ids = published();
    auth.queryLoginUser().subscribe();
    await settle();
    const late = take('getEmployeeInfo');
    await storage.switchEmployee('two');
    if (!late.cancelled) late.flush({ code: 0, data: employee('old') });
    await settle();
    expect(ids).toEqual([]);
  });
});

it('refuses another employee than the chosen one after a switch', async () => {
  await signIn('one');
  const ids = published();
  const refresh = (expectedId: string) => {
    const outcome = vi.fn();
    auth.refreshEmployeeInfo(expectedId).subscribe({ next: outcome, error: () => outcome('failed') });
    return outcome;
  };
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
  expect(ids).toEqual(['other']);
  expect(take('getBasicInfo'), 'the account is asked for once').toBeUndefined();
});

describe('sign-out', () => {
  it('sends the tokens along, and is done whatever the answer is', async () => {
    await signIn('one');
    await storage.saveValue('e1flight-home', 'kept');
    await storage.saveValue('e1gp-quendar-login-dataone', { isLinkLogin: true });
    auth.updateEmployeeInfo(employee('e1'));
    await settle();
    const changed = vi.fn();
    auth.accountChanged$.subscribe(changed);
    auth.logout();
    expect(router.navigateRoot).toHaveBeenCalledWith('/auth/login');
    await settle();
    const request = take('logout');
    expect(request.request.headers.get('Authorization')).toBe('Bearer one');
    expect(await storage.getAccountLoginCache()).toBeUndefined();
    expect(published()).toEqual([]);
    expect(changed).toHaveBeenCalled();

    await signIn('next');
    request.flush({ code: 1120, message: '' });
    await settle(3000);
    expect(await storage.getAccountLoginCache()).toMatchObject({ employeeToken: 'next' });
    expect(alert.showAlertWithSingleButton).not.toHaveBeenCalled();
    expect(await storage.getValue('e1flight-home')).toBe('kept');
    expect(await storage.getValue('e1gp-quendar-login-dataone')).toBeUndefined();
  });

  it('without a network shows no error', async () => {
    await signIn('one');
    auth.logout();
    await settle();
    take('logout').error(new ProgressEvent('error'));
    await settle();
    expect(TestBed.inject(PopWindowService).show).not.toHaveBeenCalled();
  });
});

it('answers a burst of invalid logins with one alert a second later', async () => {
  await signIn('one');
  auth.notifyAuthInvalid(false);
  auth.notifyAuthInvalid();
  await settle(500);
  auth.notifyAuthInvalid();
  expect(await storage.getAccountLoginCache()).toBeUndefined();
  expect(alert.showAlertWithSingleButton).not.toHaveBeenCalled();
  await settle(3000);
  expect(alert.showAlertWithSingleButton).toHaveBeenCalledOnce();
  const [options] = alert.showAlertWithSingleButton.mock.calls[0];
  expect(options).toMatchObject({ message: '您尚未登录,请登录', backdropDismiss: false });
  options.okCallback();
  expect(router.navigateRoot).toHaveBeenCalledWith('/auth/login');
});

it('answers a second expiry right behind the first', async () => {
  await signIn('one');
  auth.notifyAuthInvalid();
  await settle(1100);
  await signIn('two');
  auth.notifyAuthInvalid();
  await settle(1100);
  expect(await storage.getAccountLoginCache()).toBeUndefined();
  expect(alert.showAlertWithSingleButton).toHaveBeenCalledTimes(2);
});

it('tells whoever has followed an expired link of the link, not of a login', async () => {
  vi.spyOn(router, 'getCurrentUrl').mockReturnValue('/auth/token-login');
  await signIn('link', '');
  auth.notifyAuthInvalid();
  await settle(1100);
  expect(alert.showAlertWithSingleButton.mock.calls[0][0]).toMatchObject({ message: '链接已失效' });
});

it.each([
  [{ accountToken: '', employeeToken: 'e' }, true],
  [{ accountToken: 'a', employeeToken: 'e' }, false],
  [{ accountToken: '', employeeToken: '' }, false],
  [undefined, false],
])('tells a token login from %o', async (session, expected) => {
  if (session) await storage.cacheAccountLoginResult(session);
  const told = vi.fn();
  auth.isLoginByToken.subscribe(told);
  await settle();
  expect(told).toHaveBeenCalledExactlyOnceWith(expected);
  expect(auth.isTokenLogin).toBe(expected);
});

describe('WeChat binding', () => {
  const markUnbound = () => storage.saveValue(StorageKeys.wechatShouldBind, true);
  beforeEach(() => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('MicroMessenger/8.0'));

  it('offers to cover an older binding once', async () => {
    await markUnbound();
    void auth.tryBinding('code');
    await settle();
    await answer('bind', { result: 'FailDueToAccountAlreadyBound' });
    expect(await storage.getValue(StorageKeys.wechatShouldBind)).toBeUndefined();
    alert.showAlertWithCustomOptions.mock.calls[0][0].okCallback();
    await settle();
    const second = take('bind');
    expect(second.request.body).toMatchObject({ code: 'code', coverOldBinding: true });
    second.flush({ code: 0, data: { result: 'FailDueToAccountAlreadyBound' } });
    await settle();
    expect(alert.showAlertWithCustomOptions).toHaveBeenCalledOnce();
    expect(alert.show).toHaveBeenCalledWith({ message: '您的账号已经绑定其他微信，是否覆盖绑定?' });
  });

  it.each<[string, () => unknown]>([
    ['"不绑定"', () => alert.showCustomMessageAlert.mock.calls[0][0].noCallback()],
    ['the sign-out', () => auth.logout()],
    ['an expired login', () => auth.notifyAuthInvalid()],
  ])('is offered no more after %s', async (_name, happen) => {
    await signIn('one');
    await markUnbound();
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).toHaveBeenCalledOnce();
    happen();
    await settle();
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).toHaveBeenCalledOnce();
  });

  it('is not offered where WeChat can not be asked for a code', async () => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Safari');
    await markUnbound();
    await auth.checkWechatCode();
    expect(alert.showCustomMessageAlert).not.toHaveBeenCalled();
  });
});

it('keeps the page data of each identity apart and waits for the first one', async () => {
  const pages = TestBed.inject(PageDataService);
  const read = vi.fn();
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
  expect(read.mock.calls.slice(-2).flat()).toEqual(expect.arrayContaining([undefined, true]));
  await pages.clearUserData();
  expect(await storage.getValue('e1flight-home')).toEqual({ from: 'SHA' });
});

it('a store that is emptied for another login keeps the orders in doubt', async () => {
  const values = { [`7${unconfirmedOrdersKey}`]: ['sent'], [StorageKeys.employees]: ['seen'] };
  for (const [key, value] of Object.entries(values)) await storage.saveValue(key, value);
  await storage.clear();
  expect(await Promise.all(Object.keys(values).map(key => storage.getValue(key)))).toEqual([
    ['sent'],
    undefined,
  ]);
});

it('a cleared cache still knows who is signed in, and who pays inside WeChat', async () => {
  await signIn('one');
  await storage.saveValue(wechatOpenidCacheKey, 'openid');
  await storage.saveValue(StorageKeys.employees, ['seen']);
  // Phones add their version to the key.
  await storage.saveValue('first-in8.2', true);
  storage.clearCache();
  await settle();
  const left = [wechatOpenidCacheKey, 'first-in8.2', StorageKeys.employees];
  expect(await Promise.all(left.map(key => storage.getValue(key)))).toEqual(['openid', true, undefined]);
  expect(await storage.hasLogin()).toBe(true);
});
