/*
 * Tests which page `AppRouterService` opens at the start, and that a navigation closes open
 * windows. `start` sets the browser's address, simulates storage, platform and navigation, then
 * runs `setup` and waits for the first result. The tests read this result from `navigation` and
 * share the map behind the storage, so they can also change or check what the device holds.
 */
import { TestBed } from '@angular/core/testing';
import { FakeNavigation, provideNavigation } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { NavigationStart } from '@angular/router';
import { CompanyService } from '../common/company.service';
import { GoHomeService } from '../navigation/go-home.service';
import { PlatformService } from '../navigation/platform.service';
import { KeyValueStore } from '../session/key-value-store';
import { AccountLoginResult } from '../session/records';
import { UpgradeService } from '../update/upgrade.service';
import { AppRouterService } from './app-router.service';

const session: AccountLoginResult = { employeeToken: 'employee', accountToken: 'account' };

async function start(options: {
  address?: string;
  stored?: Record<string, unknown>;
  /**
   * If this key is present, the service takes the path of the phone app. Without it, the service
   * goes by the address.
   */
  shellVersion?: string | Error;
  /** The simulated storage of the device responds when this promise resolves. */
  answers?: Promise<void>;
}) {
  // Must come before `setup`, which reads `location`. The default also replaces the address that
  // an earlier test has left.
  history.replaceState(null, '', options.address ?? '/');
  const values = new Map(Object.entries(options.stored ?? {}));
  const navigation = new FakeNavigation();
  const overlays = new FakeOverlays();
  // An `Error` makes the call reject, so that `checkWelcome` has to go on without a version.
  const getAppVersionInfo = async () => {
    if (options.shellVersion instanceof Error) throw options.shellVersion;
    return { appVersion: options.shellVersion };
  };
  const store = {
    get: async (key: string) => values.get(key),
    set: async (key: string, value: unknown) => void values.set(key, value),
    remove: async (key: string) => void values.delete(key),
    keys: async () => [...values.keys()],
    whenAnswered: () => options.answers ?? Promise.resolve(),
  };
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(navigation),
      provideOverlays(overlays),
      { provide: KeyValueStore, useValue: store },
      { provide: CompanyService, useValue: { checkStartUrl: vi.fn() } },
      { provide: UpgradeService, useValue: { getAppVersionInfo } },
      {
        provide: PlatformService,
        useValue: { isMobile: 'shellVersion' in options, platform: { ready: async () => 'dom' } },
      },
    ],
  });
  await TestBed.inject(AppRouterService).setup();
  // `setup` doesn't wait for the navigation that it begins. Opening a page adds a step, and
  // opening the address itself adds to `initialNavigations`, so the sum leaves zero in both cases.
  await vi.waitFor(() => expect(navigation.steps.length + navigation.initialNavigations).toBeGreaterThan(0));
  return { navigation, values, overlays };
}

const login = 'account-login-result';

it.each([
  { name: 'no stored login', address: '/', opens: '/auth/login' },
  { name: 'a stored login', address: '/', stored: { [login]: session }, opens: 'tabs' },
  {
    name: 'a stored login and the address of an inner page',
    address: '/#/tabs/mine',
    stored: { [login]: session },
    opens: 'tabs',
  },
  {
    name: 'a stored login that has no identity',
    stored: { [login]: { ...session, employeeToken: '' } },
    opens: '/auth/login',
  },
  { name: 'a WeChat code but no page in its address', address: '/?code=1', opens: '/auth/login' },
  {
    name: 'a WeChat code and the WeChat sign-in page in its address',
    address: '/?code=1#/auth/wechat',
    opens: '/auth/wechat?code=1',
  },
  {
    name: 'a code and any other page in its address',
    address: '/?code=1#/auth/wechat/login',
    opens: 'the address',
  },
  { name: 'an address from DingTalk', address: '/?from=dingtalk#/auth/login', opens: 'the address' },
  {
    name: "DingTalk's organisation before the hash of its address",
    address: '/?from=a%26b&corpId=ding1#/auth/dingtalk?page=1',
    opens: '/auth/dingtalk?from=a%26b&corpId=ding1',
  },
  {
    name: "DingTalk's organisation before and after the hash of its address",
    address: '/?corpId=ding1#/auth/dingtalk?corpId=ding2',
    opens: 'the address',
  },
  {
    name: 'a stored login and a token link in its address',
    address: '/?a=1#/auth/token-login?token=T',
    stored: { [login]: session },
    opens: 'tabs',
  },
])('the web app with $name opens $opens', async ({ opens, ...options }) => {
  const { navigation, values } = await start(options);
  // `opens` is either a path, compared with the first step, or the words `the address`, for a
  // start that the router handles with `initialNavigation`.
  expect(navigation.initialNavigations ? 'the address' : navigation.steps[0]).toEqual(
    opens === 'the address' ? opens : ['root', opens],
  );
  // Choosing the page must not change the login. Without one, both sides are `undefined`.
  expect(values.get(login)).toEqual(options.stored?.[login]);
});

it.each([
  [
    'the home tab if the user is still on the sign-in page',
    '/auth/login',
    [
      ['root', '/auth/login'],
      ['root', 'tabs'],
    ],
  ],
  ['no page if the user has left the sign-in page', '/auth/register', [['root', '/auth/login']]],
])('a login that the storage returns late opens %s', async (_, url, steps) => {
  let answer = () => {};
  const answers = new Promise<void>(done => (answer = done));
  const { navigation, values } = await start({ answers });
  // The page and the login must be set before `answer()`, since `openSignIn` checks both once the
  // storage has responded.
  navigation.url = url;
  values.set(login, session);
  answer();
  // One case expects no further step, so there is no change to wait for. The timer lets the
  // pending promises finish.
  await new Promise(done => setTimeout(done));
  expect(navigation.steps).toEqual(steps);
});

// The parameters start at the first question mark, before or after the hash, so both addresses
// give `token=T&from=mail`.
it.each(['/?token=T&from=mail#/tabs/tmc', '/#/tabs/tmc?token=T&from=mail'])(
  'the token link %s opens its page, which decides whether to replace the session',
  async address => {
    const { navigation, values } = await start({
      address,
      stored: { [login]: session },
    });
    expect(navigation.steps).toEqual([['root', '/auth/token-login?token=T&from=mail']]);
    // If the page reloads before the code of the sign-in page has loaded, it needs the token again.
    expect(location.href).toContain(address);
    expect(values.get(login)).toEqual(session);
  },
);

// The storage key ends with the version. Version 8.2 looks for `first-in8.2`, so a stored
// `first-in8.1` doesn't count and the welcome page opens.
it.each([
  ['the welcome page at the first start of a version', '8.2', { 'first-in8.1': true }, 'auth/welcome'],
  ['the home tab at a later start of a version', '8.2', { 'first-in8.2': true, [login]: session }, 'tabs'],
  ['the welcome page if the version is unknown', new Error('absent'), {}, 'auth/welcome'],
])('the phone app opens %s (version %s)', async (_name, shellVersion, stored, opens) => {
  const { navigation, values } = await start({ shellVersion, stored });
  expect(navigation.steps).toEqual([['root', opens]]);
  if (opens === 'auth/welcome') {
    // Simulates leaving the welcome page. No login is stored in these cases, so the second step is
    // the sign-in page.
    TestBed.inject(GoHomeService).goToMainTab('welcome');
    await vi.waitFor(() => expect(navigation.steps).toHaveLength(2));
    // If the version is unknown, the key gets no suffix and the flag is stored under `first-in`.
    expect(values.get(`first-in${shellVersion instanceof Error ? '' : shellVersion}`)).toBe(true);
  }
});

it('every navigation closes the top alert and the top modal', async () => {
  const { navigation, overlays } = await start({});
  for (const kind of ['alert', 'modal'] as const) await (await overlays.controller(kind).create()).present();
  // Reaches the subscription made in `setup`. `clearScreen` doesn't wait until the windows have
  // closed, so the test has to.
  navigation.events.next(new NavigationStart(1, '/tabs'));
  await vi.waitFor(() => expect(overlays.top()).toBeUndefined());
});
