/*
 * Checks what reaches the gateway and WeChat's script when `WechatJsSdkService` is called, with
 * fakes of both. The loader first gives undefined, then a fake script.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { WechatJsSdk } from '../device/wechat-js-sdk';
import { SignService } from './sign.service';
import { WechatJsSdkService } from './wechat-js-sdk.service';

it('signs the page without its hash, and only where the script has loaded', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  const sign = vi.fn((_request: { url: string }) => of({ signature: 's', appId: 'of the gateway' }));
  const load = vi.fn(async (): Promise<unknown> => undefined);
  TestBed.configureTestingModule({
    providers: [
      { provide: SignService, useValue: { sign } },
      { provide: WechatJsSdk, useValue: { load } },
    ],
  });
  const service = TestBed.inject(WechatJsSdkService);
  await service.config();
  expect(sign).not.toHaveBeenCalled();

  const config = vi.fn();
  // The injector holds this same mock, so the new value applies without another `TestBed` setup.
  // The fake needs `ready` and `error` because the service registers a callback with each.
  load.mockResolvedValue({ config, ready: vi.fn(), error: vi.fn() });
  location.hash = '#/tabs/tmc';
  await service.config();
  expect(sign.mock.lastCall![0].url).toBe(location.href.split('#')[0]);
  expect(config.mock.lastCall![0]).toMatchObject({ debug: false, signature: 's', appId: 'of the gateway' });
});
