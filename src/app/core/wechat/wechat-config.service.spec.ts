import { TestBed } from '@angular/core/testing';
import { type Observable, of, throwError } from 'rxjs';
import { WechatJsSdk } from '../device/wechat-js-sdk';
import { SignService } from './sign.service';
import { WechatConfigService, WechatConfigStatus } from './wechat-config.service';

const { Ready, Error: Failed, Unset, Signing } = WechatConfigStatus;

function setUp(agent: string, isLoaded = true) {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  const sign = vi.fn((_: { url: string }): Observable<object> => of({ signature: 's', appId: 'gateway' }));
  const sdk = { config: vi.fn(), ready: vi.fn(), error: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: SignService, useValue: { sign } },
      { provide: WechatJsSdk, useValue: { load: async () => (isLoaded ? sdk : undefined) } },
    ],
  });
  const service = TestBed.inject(WechatConfigService);
  const heard: WechatConfigStatus[] = [];
  const listen = () => service.config().subscribe(status => heard.push(status));
  return { sign, sdk, heard, listen };
}

afterEach(() => vi.restoreAllMocks());

it.each([
  ['Mozilla Safari', true],
  ['MicroMessenger wxwork', true],
  ['MicroMessenger', false],
])('signs nothing in "%s" (script loaded: %s)', async (agent, isLoaded) => {
  const { sign, heard, listen } = setUp(agent, isLoaded);
  listen();
  await vi.waitFor(() => expect(heard).toEqual([Failed]));
  expect(sign).not.toHaveBeenCalled();
});

it('signs the page without its hash, once for all who ask', async () => {
  location.hash = '#/tabs/tmc';
  const { sign, sdk, heard, listen } = setUp('Mozilla MicroMessenger');
  listen();
  await vi.waitFor(() => expect(heard).toEqual([Signing]));
  expect(sign.mock.lastCall![0].url).toBe(location.href.split('#')[0]);
  expect(sdk.config.mock.lastCall![0]).toMatchObject({ debug: false, signature: 's', appId: 'gateway' });
  sdk.ready.mock.lastCall![0]();
  listen();
  await vi.waitFor(() => expect(heard).toEqual([Signing, Ready, Ready]));
  expect(sign).toHaveBeenCalledOnce();
});

it('tries again after a failed signature', async () => {
  const { sign, heard, listen } = setUp('MicroMessenger');
  sign.mockReturnValueOnce(throwError(() => new Error('offline')));
  listen();
  await vi.waitFor(() => expect(heard).toEqual([Unset]));
  listen();
  await vi.waitFor(() => expect(heard.at(-1)).toBe(Signing));
});
