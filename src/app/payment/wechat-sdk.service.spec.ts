/*
 * Follows a payment through `WechatSDK.pay`: check that WeChat is installed, sign, open the app,
 * then wait for its answer or for the user's return. WeChat, the signing request and the app's
 * pause and resume events are fakes, and time is simulated, so the limits of 30 s and 3 s pass at
 * once.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, Subject, of, throwError } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { WechatApp } from '@app/core/device/wechat-app';
import { WechatConfigService } from '@app/core/wechat/wechat-config.service';
import { WechatPaySignHttpService } from './wechat-pay-sign-http.service';
import { WechatSDK } from './wechat-sdk.service';

/**
 * By default WeChat is installed, signing succeeds and the payment returns "OK"; each test
 * overrides the step that it is about.
 */
function setUp() {
  const [resume, pause] = [new Subject<void>(), new Subject<void>()];
  const wechatApp = { isInstalled: vi.fn(async () => true), pay: vi.fn(async (_: object) => 'OK') };
  const wechatSign = vi.fn((_merchant: string, _params: object): Observable<string> => of('signature'));
  TestBed.configureTestingModule({
    providers: [
      { provide: AppStatusService, useValue: { onResume: () => resume, onPause: () => pause } },
      { provide: WechatApp, useValue: wechatApp },
      { provide: WechatPaySignHttpService, useValue: { wechatSign } },
      { provide: WechatConfigService, useValue: {} },
    ],
  });
  // Collects outcomes and errors in one list, so a test also notices an extra emission or an error
  // in place of an outcome.
  const emitted: unknown[] = [];
  const pay = () =>
    TestBed.inject(WechatSDK)
      .pay({ transactionId: 't1', prepayId: 'p1', nonceStr: 'n1' }, 'm1')
      .subscribe({ next: outcome => emitted.push(outcome), error: error => emitted.push(error) });
  return { resume, pause, wechatApp, wechatSign, emitted, pay };
}
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each([
  ['OK', true],
  ['cancel', false],
])('if WeChat returns "%s" the order is paid: %s', async (message, success) => {
  const { wechatApp, wechatSign, emitted, pay } = setUp();
  wechatApp.pay.mockResolvedValue(message);
  pay();
  // Advancing by 0 ms runs the chain of promises for the installation check, the signature and the
  // payment.
  await vi.advanceTimersByTimeAsync(0);
  expect(emitted).toEqual([{ success, message, transactionId: 't1' }]);
  const signed = wechatSign.mock.lastCall![1] as Record<string, string>;
  expect(signed).toMatchObject({ partnerid: 'm1', noncestr: 'n1', prepayid: 'p1' });
  // `appid` and `timestamp` must be the very values that were signed. The time comes from the
  // clock, so it is taken from the signed parameters and not written out.
  expect(wechatApp.pay.mock.lastCall![0]).toEqual({
    ...{ mch_id: 'm1', nonce: 'n1', prepay_id: 'p1', sign: 'signature' },
    ...{ appid: signed['appid'], timestamp: signed['timestamp'] },
  });
});

it('nothing is signed without WeChat, and nothing is paid without a signature', async () => {
  const { wechatApp, wechatSign, emitted, pay } = setUp();
  // Applies to the first payment only; the second finds WeChat installed and gets as far as
  // signing.
  wechatApp.isInstalled.mockResolvedValueOnce(false);
  pay();
  await vi.advanceTimersByTimeAsync(0);
  expect(wechatSign).not.toHaveBeenCalled();
  wechatSign.mockReturnValue(throwError(() => new Error('refused')));
  pay();
  await vi.advanceTimersByTimeAsync(0);
  expect(wechatApp.pay).not.toHaveBeenCalled();
  // The first outcome has no `transactionId`, because `pay` leaves it out when WeChat isn't
  // installed.
  expect(emitted).toEqual([
    { success: false, message: '请先安装微信' },
    { success: false, message: '支付失败，请重试', transactionId: 't1' },
  ]);
});

it('a signature that takes 30 s ends the payment, and WeChat is not opened later', async () => {
  const { wechatApp, wechatSign, emitted, pay } = setUp();
  const signature = new Subject<string>();
  wechatSign.mockReturnValue(signature);
  pay();
  await vi.advanceTimersByTimeAsync(30_000);
  // The time limit surfaces as an error, not as an outcome with `success: false`.
  expect(emitted).toEqual([expect.any(Error)]);
  // The preparation still runs on with this signature, but its subscription has ended, so the
  // request never reaches the step that opens WeChat.
  signature.next('late');
  await vi.advanceTimersByTimeAsync(1000);
  expect(wechatApp.pay).not.toHaveBeenCalled();
});

it('a payment without a response from WeChat ends 3 s after the user returns', async () => {
  const { resume, pause, wechatApp, emitted, pay } = setUp();
  // This promise never settles, so only the user's return can end the payment.
  wechatApp.pay.mockReturnValue(new Promise(() => NEVER));
  pay();
  // Signing must be finished before the pause is sent: the service listens for it only once WeChat
  // is being opened, and a `Subject` doesn't repeat past events.
  await vi.advanceTimersByTimeAsync(500);
  pause.next();
  // The pause has stopped the 30 s timer. Without it, an unanswered outcome would have been
  // emitted long before these 120 s are over.
  await vi.advanceTimersByTimeAsync(120_000);
  expect(emitted).toEqual([]);
  resume.next();
  await vi.advanceTimersByTimeAsync(2900);
  expect(emitted).toEqual([]);
  // 2900 ms and 100 ms make up the 3000 ms that WeChat has for its answer after the return.
  await vi.advanceTimersByTimeAsync(100);
  expect(emitted).toEqual([{ success: true, isUnanswered: true, message: '', transactionId: 't1' }]);
});
