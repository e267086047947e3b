/*
 * Runs the role, session and storage services with the HTTP interceptors against a fake gateway,
 * fake navigation and fake overlays. `beforeEach` leaves the employee `old` in use with both
 * identities loaded. A test then calls `choose` to start a switch and `answer` to reply to its
 * requests one at a time, so that it can check the token, the marks and the overlays between two
 * replies. The clock is fake too, and timers fire only when a test advances it.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideNavigation, FakeNavigation } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { httpInterceptors } from '@app/core/http/interceptors';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { RoleService } from './role.service';

const person = (id: string) => ({ id, corpId: 'c', corpConfig: { corpType: 'Corporation' } });
/**
 * `old` starts as the marked identity and `new` as the unmarked one.
 */
const roles = ['old', 'new'].map(employeeId => ({ employeeId, chosenLastTime: employeeId === 'old' }));
const token = async () => (await storage.getAccountLoginCache())?.employeeToken;
/**
 * Advancing by 0 ms runs the timers that are already due and lets pending promises resolve,
 * without using up any timeout.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

let gateway: HttpTestingController;
let overlays: FakeOverlays;
let storage: StorageService;
let service: RoleService;
let shown: string[];

/**
 * Replies to the first open request whose address contains `path`, and returns the header that
 * shows which token it carried. `match` also removes the request from the open ones, so the same
 * path can be answered again later. If no such request is open, `flush` throws and the test fails.
 */
async function answer(path: string, data?: unknown, code = 0) {
  const [request] = gateway.match(({ url }) => url.includes(path));
  request.flush({ code, message: '身份已停用', data });
  await settle();
  return request.request.headers.get('Authorization');
}

beforeEach(async () => {
  vi.useFakeTimers();
  for (const level of ['error', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation(() => undefined);
  overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors(httpInterceptors)),
      provideHttpClientTesting(),
      provideNavigation(new FakeNavigation()),
      provideOverlays(overlays),
    ],
  });
  gateway = TestBed.inject(HttpTestingController);
  storage = TestBed.inject(StorageService);
  service = TestBed.inject(RoleService);
  // This is the token that a failed switch must leave in place.
  await storage.cacheAccountLoginResult({ accountToken: 'account', employeeToken: 'old token' });
  shown = [];
  // Subscribed before the first user is set, so `shown` starts with `old` and records each later
  // change.
  TestBed.inject(AuthService).loginUserInfo.subscribe(user => shown.push(user.id));
  TestBed.inject(AuthService).setLoginUserInfo(person('old'));
  // Both replies are given here, so a test starts with no list request open and finds only those
  // it causes itself.
  service.queryAllRoles().subscribe();
  await settle();
  await answer('getBasicInfo', {});
  await answer('getEmployeeRoles', roles);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Reads the current marks at once, because the service replays its latest list to a new
 * subscriber. The result is empty if no list has loaded.
 */
const chosen = () => {
  let ids: string[] = [];
  service
    .getAllRoles()
    .subscribe(all => (ids = all.flatMap(role => (role.chosenLastTime ? role.employeeId : []))));
  return ids;
};

/**
 * Starts a switch and returns while it is still running: `settle` gets past the loading overlay,
 * so the `chooseEmployeeRole` request is then open and waits for `answer`.
 */
async function choose() {
  const outcome = { next: vi.fn(), complete: vi.fn() };
  service.chooseEmployeeRole('new').subscribe(outcome);
  await settle();
  return outcome;
}

it('the new token is stored only after the new employee has loaded', async () => {
  const outcome = await choose();
  await answer('chooseEmployeeRole', { token: 'new token' });
  // The gateway has already issued the new token, but a failure in the next two requests must
  // still leave the old one usable.
  expect(await token()).toBe('old token');
  // The new token is sent with the requests that check it, although storage still holds the old
  // one.
  expect(await answer('getBasicInfo', {})).toBe('Bearer new token');
  expect(await answer('getEmployeeInfo', person('new'))).toBe('Bearer new token');
  expect(shown).toEqual(['old', 'new']);
  expect(await storage.getAccountLoginCache()).toEqual({
    accountToken: 'account',
    employeeToken: 'new token',
  });
  expect(outcome.next).toHaveBeenCalledExactlyOnceWith(true);
  expect(overlays.top('toast')?.options['message']).toBe('身份切换成功!');
  expect(overlays.top('loading')).toBeUndefined();
  expect(chosen()).toEqual(['new']);
});

it('a list requested before the switch does not mark the old identity again', async () => {
  // This request stays open during the whole switch, and its response would still describe the
  // time before it.
  service.queryAllRoles().subscribe();
  await choose();
  await answer('chooseEmployeeRole', { token: 'new token' });
  await answer('getBasicInfo', {});
  await answer('getEmployeeInfo', person('new'));
  // The list request from `beforeEach` was answered and removed, so the single match is the one
  // made above.
  expect(
    gateway.match(({ url }) => url.includes('getEmployeeRoles')).map(({ cancelled }) => cancelled),
  ).toEqual([true]);
  expect(chosen()).toEqual(['new']);
});

it('of two identities tapped at once only the first is chosen', async () => {
  // Both calls subscribe before either one waits, so the second meets `isSwitching` already set.
  const outcomes = await Promise.all([choose(), choose()]);
  expect(gateway.match(({ url }) => url.includes('chooseEmployeeRole'))).toHaveLength(1);
  // The first switch is still waiting for its response, hence 0; the ignored one completes at
  // once, hence 1.
  expect(outcomes.map(({ complete }) => complete.mock.calls.length)).toEqual([0, 1]);
});

it('a switch may take as long as its requests', async () => {
  const outcome = await choose();
  // The two waits add up to 100 seconds, while the next test sees an unanswered switch end after
  // 60. The limit therefore can't run from the start of the whole switch.
  await vi.advanceTimersByTimeAsync(50_000);
  await answer('chooseEmployeeRole', { token: 'new token' });
  await vi.advanceTimersByTimeAsync(50_000);
  await answer('getBasicInfo', {});
  await answer('getEmployeeInfo', person('new'));
  expect(outcome.next).toHaveBeenCalledExactlyOnceWith(true);
});

it('after a switch without a response, the identity in use stays marked', async () => {
  const outcome = await choose();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(overlays.top('loading')).toBeUndefined();
  expect(outcome.complete).toHaveBeenCalled();
  service.queryAllRoles().subscribe();
  await settle();
  // The gateway has switched the identity, but the app has not.
  await answer(
    'getEmployeeRoles',
    roles.map(role => ({ ...role, chosenLastTime: !role.chosenLastTime })),
  );
  // The reply marks `new` and not `old`, the reverse of `roles`. Since the signed-in user is still
  // `old`, `markIdentityInUse` moves the mark back.
  expect([await token(), chosen()]).toEqual(['old token', ['old']]);
});

it('signing out cancels a running switch', async () => {
  await choose();
  await storage.clearUserToken();
  // A cancelled request was unsubscribed without a reply. That also runs `finalize` in `switchTo`,
  // which closes the overlay.
  expect(gateway.match(({ url }) => url.includes('chooseEmployeeRole'))[0].cancelled).toBe(true);
  await settle();
  expect(overlays.top('loading')).toBeUndefined();
});

// Each row holds the replies in order and the one message expected. The third row answers
// `getEmployeeInfo` while `getBasicInfo` is still open, which works because the two requests
// overlap.
it.each([
  ['the gateway refuses the new identity', [['chooseEmployeeRole', undefined, 1004]], '身份已停用'],
  [
    'the response holds another employee',
    [
      ['chooseEmployeeRole', { token: 'x' }],
      ['getBasicInfo', {}],
      ['getEmployeeInfo', person('third')],
    ],
    '身份切换失败，请重试',
  ],
  [
    'the new token is invalid',
    [
      ['chooseEmployeeRole', { token: 'x' }],
      ['getEmployeeInfo', undefined, 1120],
    ],
    '身份切换失败，请重试',
  ],
  [
    'the account does not load with the new token',
    [
      ['chooseEmployeeRole', { token: 'x' }],
      ['getBasicInfo', undefined, 1120],
    ],
    '身份切换失败，请重试',
  ],
] as const)('the old identity stays when %s', async (_, answers, message) => {
  // Replaces the handler with a spy, so that the error can be read from its call.
  const refusals = vi.spyOn(BusinessErrorHandler, 'handleError').mockImplementation(() => undefined);
  const outcome = await choose();
  // Rows without a code pass undefined, which selects the default 0 of `answer`, a success.
  for (const [path, data, code] of answers as readonly (readonly [string, unknown?, number?])[])
    await answer(path, data, code);
  // Gives delayed work three seconds to run before the checks that nothing has changed.
  await vi.advanceTimersByTimeAsync(3000);
  expect(await token()).toBe('old token');
  expect(shown).toEqual(['old']);
  expect(outcome.next).not.toHaveBeenCalled();
  expect(outcome.complete).toHaveBeenCalled();
  // Comparing the whole list also proves that the failure is reported exactly once.
  expect(refusals.mock.calls.map(([error]) => (error as Error).message)).toEqual([message]);
  expect(overlays.top('loading')).toBeUndefined();
});
