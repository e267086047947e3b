/*
 * Runs `WechatConfigService` against fakes of the gateway's signing, the platform and WeChat's
 * script. `setUp` creates the service but subscribes to nothing: a test starts the flow with
 * `listen`, waits until the promise for the script has settled, then plays WeChat's part by
 * calling the callbacks that the service passed to `ready` and `error`. `listen` adds the statuses
 * of all its subscribers to one array, so a change of status appears there once per subscriber.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { WechatJsSdk } from '../device/wechat-js-sdk';
import { PlatformService } from '../navigation/platform.service';
import { SignService } from './sign.service';
import { WechatConfigService, WechatConfigStatus } from './wechat-config.service';

/**
 * `Error` is renamed so that the global `Error` stays usable for the failing request in the last
 * test.
 */
const { Ready, Error: Failed, Unset, Signing } = WechatConfigStatus;

function setUp(agent: string, isLoaded = true, isIos = false) {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  // The fake answers synchronously. The service has therefore finished signing before it hands out
  // its status, and the first subscriber starts with `Signing`, not with `Unset`.
  const sign = vi.fn((_: { url: string }): Observable<object> => of({ signature: 's', appId: 'gateway' }));
  const sdk = { config: vi.fn(), ready: vi.fn(), error: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: SignService, useValue: { sign } },
      { provide: PlatformService, useValue: { isIos: () => isIos } },
      { provide: WechatJsSdk, useValue: { load: async () => (isLoaded ? sdk : undefined) } },
    ],
  });
  const service = TestBed.inject(WechatConfigService);
  const emitted: WechatConfigStatus[] = [];
  const listen = () => service.config().subscribe(status => emitted.push(status));
  return { sign, sdk, emitted, listen };
}

afterEach(() => vi.restoreAllMocks());

// One unmet condition is enough to fail. In the first two rows the script loads, but the agent is
// refused, in the second because of `wxwork`. In the third the agent fits, but `load` gives
// undefined.
it.each([
  ['Mozilla Safari', true],
  ['MicroMessenger wxwork', true],
  ['MicroMessenger', false],
])('requests no signature in "%s" (script loaded: %s)', async (agent, isLoaded) => {
  const { sign, emitted, listen } = setUp(agent, isLoaded);
  listen();
  await vi.waitFor(() => expect(emitted).toEqual([Failed]));
  expect(sign).not.toHaveBeenCalled();
});

it('signs the address without its hash, once for all subscribers', async () => {
  location.hash = '#/tabs/tmc';
  const { sign, sdk, emitted, listen } = setUp('Mozilla MicroMessenger');
  listen();
  await vi.waitFor(() => expect(emitted).toEqual([Signing]));
  expect(sign.mock.lastCall![0].url).toBe(location.href.split('#')[0]);
  expect(sdk.config.mock.lastCall![0]).toMatchObject({ debug: false, signature: 's', appId: 'gateway' });
  // Calls the callback that the service has registered. The first subscriber gets `Ready` as a
  // change and the second as the current value, hence `Ready` twice and still one request.
  sdk.ready.mock.lastCall![0]();
  listen();
  await vi.waitFor(() => expect(emitted).toEqual([Signing, Ready, Ready]));
  expect(sign).toHaveBeenCalledOnce();
});

it('drawsElements stays false once WeChat has reported that it cannot draw its elements', async () => {
  const { sdk } = setUp('MicroMessenger');
  const emitted: boolean[] = [];
  const listen = () =>
    TestBed.inject(WechatConfigService)
      .drawsElements()
      .subscribe(is => emitted.push(is));
  listen();
  await vi.waitFor(() => expect(sdk.ready).toHaveBeenCalled());
  sdk.ready.mock.lastCall![0]();
  expect(emitted).toEqual([false, true]);
  document.dispatchEvent(new Event('WeixinOpenTagsError'));
  listen();
  // The values stem from `Signing`, from `Ready`, from the event, and from the second subscriber's
  // start, where the status is `Ready` but the elements are lacking.
  await vi.waitFor(() => expect(emitted).toEqual([false, true, false, false]));
});

// The service reads the iPhone's address once, when its module is imported, so before `?later` is
// added. For Android it reads the address at the time of signing.
it.each([
  ['on an iPhone the one with which the app was opened', true, ''],
  ['on Android the current one', false, '?later'],
])('signs the address that WeChat checks: %s', async (_phone, isIos, query) => {
  const { sign, listen } = setUp('MicroMessenger', true, isIos);
  // The URL changes after WeChat has opened the app. For example, the sign-in page removes WeChat's code from
  // it.
  history.replaceState(null, '', '?later');
  listen();
  await vi.waitFor(() => expect(sign).toHaveBeenCalled());
  // Resets the address before the expectation, so that a failure there leaves no query for the
  // next test.
  history.replaceState(null, '', location.pathname);
  expect(new URL(sign.mock.lastCall![0].url).search).toBe(query);
});

it('signs again if the address has changed before the signature arrives', async () => {
  const { sign, sdk, listen } = setUp('MicroMessenger');
  const late = new Subject<object>();
  sign.mockReturnValueOnce(late);
  history.replaceState(null, '', '?code=1');
  listen();
  await vi.waitFor(() => expect(sign).toHaveBeenCalledOnce());
  history.replaceState(null, '', location.pathname);
  // The address has lost `?code=1` by now, so the service drops this signature and signs again.
  // The second answer is synchronous, so the expectations need no waiting.
  late.next({ signature: 'of the address with its code' });
  expect(sign.mock.lastCall![0].url).toBe(location.href.split('#')[0]);
  expect(sdk.config).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ signature: 's' }));
});

it('does not take a refusal for success, although WeChat then calls `ready`, too', async () => {
  const { sdk, emitted, listen } = setUp('MicroMessenger');
  listen();
  await vi.waitFor(() => expect(sdk.error).toHaveBeenCalled());
  // The refusal has to come first: it clears `isChecking`, so the `ready` after it is ignored. At
  // the second attempt `ready` fires during its own registration, when that attempt's `isChecking`
  // is still false.
  sdk.error.mock.lastCall![0]();
  sdk.ready.mock.lastCall![0]();
  // At the next attempt, WeChat calls `ready` at once.
  sdk.ready.mockImplementation(done => done());
  listen();
  await vi.waitFor(() => expect(sdk.config).toHaveBeenCalledTimes(2));
  expect(emitted).toContain(Failed);
  expect(emitted).not.toContain(Ready);
});

it('requests another signature after a failure', async () => {
  const { sign, emitted, listen } = setUp('MicroMessenger');
  sign.mockReturnValueOnce(throwError(() => new Error('offline')));
  listen();
  // The request fails while the service is still inside `sign`, so the status is back at `Unset`
  // before the subscriber sees it.
  await vi.waitFor(() => expect(emitted).toEqual([Unset]));
  listen();
  await vi.waitFor(() => expect(emitted.at(-1)).toBe(Signing));
});
