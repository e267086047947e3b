/*
 * Runs the pay sheets as rendered components against fake overlays, a fake HTTP client and a fake
 * platform. A test sets the gateway's responses in `answers`, mounts a sheet with `open` and taps
 * buttons by their text. It then reads the outcome from the argument of `sheet.dismiss`, the
 * recorded requests and the topmost overlay. The last group goes through `PayModalService` instead
 * and looks at the modals that the fake overlays have created. `beforeEach` rebuilds the recorders
 * and the default responses, so a test changes them in its own body, before the request that needs
 * them.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { EMPTY, type Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/constants';
import { WechatApp } from '@app/core/device/wechat-app';
import { PlatformService } from '@app/core/navigation/platform.service';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { WechatCodeService } from '@app/core/session/wechat-code.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { BankCardComponent } from './bank-card/bank-card.component';
import { CreditPayComponent } from './credit-pay/credit-pay.component';
import { PayModalService } from './pay-modal.service';
import { PaySheetService } from './pay-sheet.service';
import { PaymentPickerComponent } from './payment-picker/payment-picker.component';
import { PerhapsPaidOrders } from './perhaps-paid-orders';

/**
 * `as const` keeps the literal types, so the same object serves as component inputs in `open` and
 * as typed props of `showPayModal`.
 */
const order = { orderId: '261', bizType: 'Flight', price: 1180 } as const;
/**
 * The message contains markup so that tests can tell the escaped text of an alert from the raw
 * message in the sheet's result.
 */
const refused = new AppError(ErrorType.business, 1, '授信<b>不足</b>');
/**
 * With this error nothing has reached the gateway, so the tests expect the sheet to stay open and
 * a new attempt to be possible.
 */
const unsent = Object.assign(new AppError(ErrorType.http, 900, '客户端网络错误'), { isUnsent: true });
/**
 * After a timeout the order may or may not have been charged. The tests therefore expect the sheet
 * to close and leave the outcome open, instead of offering another attempt.
 */
const lost = new AppError(ErrorType.timeout, 800, '请求超时');

/**
 * `typeCode` picks this card by tapping its last digits, "8901".
 */
const savedCard = { cardId: 'c1', bankCode: 'CCB', cardType: 'DebitCard', storableCardNo: '8901' };
/**
 * The group without a `channels` list checks that the picker copes with a missing list between two
 * filled ones.
 */
const channels = [
  { channels: [{ channel: 'Wechatpay', merchantId: 'm1' }] },
  {},
  { channels: [{ channel: 'Bill99' }] },
];
/**
 * Responses by the last word of the request path. Each function runs once per request, so a test
 * can replace one between two taps. `beforeEach` puts back only the entries it lists; a test that
 * needs another, such as `getPaymentResult`, sets it itself.
 */
const answers: Record<string, () => Observable<unknown>> = {};

let overlays: FakeOverlays;
/**
 * Takes the place of the modal around the component: `dismiss` records the result that the sheet
 * closes with, and `canDismiss` is the flag that `PaySheetService` switches during a payment.
 */
let sheet: { dismiss: ReturnType<typeof vi.fn>; canDismiss: boolean };
let calls: string[];
/** The body of the latest request to each path. */
let bodies: Record<string, object>;
let sessionChange$: Subject<string>;
/**
 * Created once for the whole file, so the test that counts its calls has to clear it first.
 */
const clearWechatOpenId = vi.fn(async () => undefined);

beforeEach(() => {
  overlays = new FakeOverlays();
  sheet = { dismiss: vi.fn(), canDismiss: true };
  calls = [];
  bodies = {};
  sessionChange$ = new Subject();
  Object.assign(answers, {
    orderPrebilling: () => of(null),
    getPaymentChannels: () => of(channels),
    search: () => of([savedCard]),
    prePay: () => of({ transactionId: 't1', prepayId: 'p1', nonceStr: 'n', cardId: 'c1' }),
    smsPay: () => of(null),
    sign: () => of('signature'),
  });
  const post = (url: string, body: object) => {
    // Takes the word before the query string or the end of the URL: "pay/prePay?x=1" gives
    // "prePay".
    const name = /(\w+)(\?|$)/.exec(url)![1];
    // The name is recorded before the answer is made, so an answer function that calls `count`
    // already sees its own request: the first one counts as 1.
    calls.push(name);
    bodies[name] = body;
    // A path without an entry completes without a value. It doesn't fail, so a missing entry shows
    // up as a step that never gets its data.
    return answers[name]?.() ?? EMPTY;
  };
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: IonModalToken, useValue: sheet },
      { provide: ApiHttpClient, useValue: { post } },
      { provide: AuthService, useValue: { corpType$: of('GovernmentSK') } },
      {
        provide: StorageService,
        useValue: {
          // The WeChat id test compares this stored id, "o1", with the id that WeChat has sent
          // since the start.
          getWechatOpenId: async () => 'o1',
          clearWechatOpenId,
          savePaymentTransactionId: vi.fn(),
          sessionChange$,
        },
      },
      { provide: PlatformService, useValue: { isMobile: false } },
      { provide: DictionaryService, useValue: { getDictValueAsync: () => of(undefined) } },
    ],
  });
});
afterEach(() => {
  // `restoreAllMocks` doesn't undo `stubGlobal`, so the bridge is removed by hand. Otherwise the
  // next test would find the bridge of this one.
  delete (globalThis as { WeixinJSBridge?: unknown }).WeixinJSBridge;
  vi.restoreAllMocks();
});

/**
 * Mounts a sheet with the fields of `order` as inputs; fields in `more` win over them. Provider
 * overrides must come before this call, because creating the component fixes the injector.
 */
async function open(type: Type<unknown>, more: object = {}) {
  const fixture = TestBed.createComponent(type);
  for (const [name, value] of Object.entries({ ...order, ...more }))
    fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const tap = async (text: string) => {
    // The last match in the document wins, so a button further down is preferred to an earlier one
    // that contains the same text. Icon buttons are found by their exact `aria-label`.
    const found = [...page.querySelectorAll<HTMLElement>('button, ion-button')].findLast(
      element => element.textContent?.includes(text) || element.getAttribute('aria-label') === text,
    );
    // If no button matches, this throws and fails the test at the tap, not at a later expectation.
    found!.click();
    await fixture.whenStable();
  };
  return { page, tap, fixture };
}
/**
 * Undefined both when the sheet is still open and when it closed without a result. Tests that must
 * tell these apart look at the calls of `sheet.dismiss`.
 */
const result = () => sheet.dismiss.mock.lastCall?.[0];
const count = (name: string) => calls.filter(call => call === name).length;

describe('credit payment', () => {
  // The response is held back by a subject while the user keeps tapping. Only the first tap may
  // send a request; the close button must neither close the sheet nor ask a question, since
  // `leave` returns early while a step is running.
  it('an order is charged once, and the sheet stays open, while the response is pending', async () => {
    const answer = new Subject<unknown>();
    answers['orderPrebilling'] = () => answer;
    const { tap, fixture } = await open(CreditPayComponent);
    // The mocked clock moves on by seconds between the rounds, so the later taps don't pass for a
    // quick double tap. The running payment itself has to hold them back.
    const clock = vi.spyOn(performance, 'now');
    for (const now of [1000, 3000, 9000]) {
      clock.mockReturnValue(now);
      await tap('支付');
      await tap('关闭');
    }
    clock.mockRestore();
    await vi.waitFor(() => expect(count('orderPrebilling')).toBe(1));
    // `checkThenPay` holds the sheet before it starts the payment, so neither a gesture nor
    // another opener can close it now.
    expect(sheet.canDismiss).toBe(false);
    expect(overlays.top('alert')).toBeUndefined();
    answer.next(null);
    answer.complete();
    await vi.waitFor(() => expect(result()).toEqual({ success: true, status: 'PAID_SUCCESS' }));
    await fixture.whenStable();
    // The hold is released before `close`, because a held sheet would refuse its own dismissal.
    expect(sheet.canDismiss).toBe(true);
  });

  it.each([
    ['succeeds', (answer: Subject<unknown>) => answer.complete()],
    ['gets lost', (answer: Subject<unknown>) => answer.error(lost)],
  ])('正在支付... stays until the payment %s, also after 60 seconds', async (_title, end) => {
    const answer = new Subject<unknown>();
    answers['orderPrebilling'] = () => answer;
    const { tap } = await open(CreditPayComponent);
    // Fake timers start only after `open`, which waits for the component to become stable in real
    // time.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    // Not awaited: the tap ends only when the component is stable, and here the test itself has to
    // move the time on.
    void tap('支付');
    await vi.advanceTimersByTimeAsync(84_000);
    expect(overlays.top('loading')?.options).toMatchObject({ message: '正在支付...' });
    end(answer);
    // Advancing by 0 ms moves no timer forward but lets the pending promises run, so that the
    // loading window can close.
    await vi.advanceTimersByTimeAsync(0);
    expect(overlays.top('loading')).toBeUndefined();
  });

  // The price decides the wording: 1180 is charged, "-363.15" is shown as a refund of 363.15
  // without the minus sign, and an empty price only needs a confirmation.
  it.each([
    [1180, '支付后将扣除公司授信 ￥1180 支付'],
    ['-363.15', '确认后将退回公司授信 ￥363.15 确认'],
    ['', '无需支付，确认后生效 确认'],
  ])('a price of "%s" shows what is charged or refunded', async (price, text) => {
    const { page } = await open(CreditPayComponent, { price });
    const words = [...page.querySelectorAll('p, ion-button')].map(part => part.textContent);
    expect(words.join(' ').replace(/\s+/g, ' ').trim()).toBe(text);
  });

  // Both cases end as false in `passes`: `of(false)` directly, `EMPTY` through the default value
  // of `firstValueFrom`. The sheet then closes without starting the payment.
  it.each([
    ['fails', () => of(false)],
    ['ends without a result', () => EMPTY],
  ])(
    'the pay sheet closes without a charge if the check before the payment %s',
    async (_, beforePrePayFn) => {
      const { tap } = await open(CreditPayComponent, { beforePrePayFn });
      await tap('支付');
      // Checks the call itself, because `result()` would be undefined even if the sheet had never
      // closed.
      await vi.waitFor(() => expect(sheet.dismiss).toHaveBeenCalledWith(undefined));
      expect(calls).toEqual([]);
    },
  );

  // An error differs from a plain false: with `staysOnFailure`, `passes` returns undefined and
  // `checkThenPay` stops without closing. The enabled button in each round shows that the step has
  // ended.
  it('the user can try again if the check fails with an error', async () => {
    const beforePrePayFn = vi.fn(() => throwError(() => lost));
    const { page, tap } = await open(CreditPayComponent, { beforePrePayFn });
    const clock = vi.spyOn(performance, 'now');
    for (const time of [1, 2]) {
      clock.mockReturnValue(time * 1000);
      await tap('支付');
      await vi.waitFor(() => {
        expect(beforePrePayFn).toHaveBeenCalledTimes(time);
        expect(page.querySelector('.mvr-foot ion-button')).toHaveProperty('disabled', false);
      });
    }
    clock.mockRestore();
    expect([calls, sheet.dismiss.mock.calls]).toEqual([[], []]);
  });

  // The failed charge shows its reason first and the sheet stays open. Closing it then hands the
  // same error to the caller, and the count of 1 shows that this tap doesn't charge again.
  it.each([
    ['a business error', refused],
    ['a fault of the gateway', new AppError(ErrorType.system, 99, '授信<b>不足</b>')],
    ['an HTTP error with a message', new AppError(ErrorType.http, 500, '授信<b>不足</b>')],
  ])('after %s the next tap closes the sheet with that error', async (_name, error) => {
    answers['orderPrebilling'] = () => throwError(() => error);
    const { tap } = await open(CreditPayComponent);
    await tap('支付');
    await vi.waitFor(() => expect(overlays.top('alert')).toBeDefined());
    // The alert renders HTML, so its text must be escaped, while the result below keeps the raw
    // message.
    expect(overlays.top('alert')!.options['message']).toContain('&lt;b&gt;');
    await tap('关闭');
    expect(result()).toEqual({
      success: false,
      status: 'PAID_FAIL',
      message: error.message,
      error,
    });
    expect(count('orderPrebilling')).toBe(1);
  });

  it('after a lost response the sheet closes at once, so that the page below can look for the result', async () => {
    answers['orderPrebilling'] = () => throwError(() => lost);
    const { tap } = await open(CreditPayComponent);
    await tap('支付');
    await vi.waitFor(() => expect(result()).toMatchObject({ success: false, error: lost }));
    expect(overlays.top('alert')).toBeUndefined();
  });

  it('without a network the sheet shows the error and stays open, and the user can pay again', async () => {
    answers['orderPrebilling'] = () => throwError(() => unsent);
    const { page, tap } = await open(CreditPayComponent);
    await tap('支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe(unsent.message));
    expect(page.querySelector('.mvr-foot ion-button')).toHaveProperty('disabled', false);
    // `showReason` resolves only when the alert is closed. The sheet must still be open after
    // that.
    await overlays.top('alert')!.tap('确定');
    expect(sheet.dismiss).not.toHaveBeenCalled();
    answers['orderPrebilling'] = () => of(null);
    // Puts one reading of the clock far ahead, so the second tap isn't taken for a repeat of the
    // first.
    vi.spyOn(performance, 'now').mockReturnValueOnce(1e9);
    await tap('支付');
    await vi.waitFor(() => expect(result()).toEqual({ success: true, status: 'PAID_SUCCESS' }));
  });

  it('an order of type "CommonOrder" is not charged', async () => {
    const { tap } = await open(CreditPayComponent, { bizType: 'CommonOrder' });
    await tap('支付');
    expect([calls, sheet.dismiss.mock.calls]).toEqual([[], []]);
  });
});

describe('personal payment', () => {
  // Installs a bridge that answers each call at once with the given message, and returns the mock
  // so that tests can read what WeChat was given.
  const inWechat = (err_msg: string) => {
    const invoke = vi.fn((_name: string, _params: object, done: (answer: object) => void) =>
      done({ err_msg }),
    );
    vi.stubGlobal('WeixinJSBridge', { invoke });
    return invoke;
  };

  it('WeChat gets exactly the signed data, and the sheet closes after the payment', async () => {
    const invoke = inWechat('get_brand_wcpay_request:ok');
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() =>
      expect(result()).toEqual({ success: true, status: 'PAID_SUCCESS', transactionId: 't1' }),
    );
    // The `prepayId` "p1" from the `prePay` response becomes "prepay_id=p1" in the data to be
    // signed.
    expect(bodies['sign']).toMatchObject({ package: 'prepay_id=p1' });
    // The signature covers exactly these fields. If WeChat got a field more, less or changed, the
    // signature would no longer match.
    expect(invoke.mock.lastCall![1]).toEqual({ ...bodies['sign'], paySign: 'signature' });
    // The user may reload the page before the sheet has closed.
    expect(TestBed.inject(PerhapsPaidOrders).isJustPaid('261')).toBe(true);
  });

  // This bridge never calls back. Two minutes in WeChat change nothing; the countdown begins with
  // the `visibilitychange` event, so the sheet is still open after 2900 ms and closes at 3000 ms.
  it('the sheet closes 3 s after the user returned from WeChat without a result', async () => {
    const invoke = vi.fn();
    vi.stubGlobal('WeixinJSBridge', { invoke });
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(invoke).toHaveBeenCalled());
    vi.useFakeTimers();
    await vi.advanceTimersByTimeAsync(120_000);
    document.dispatchEvent(new Event('visibilitychange'));
    await vi.advanceTimersByTimeAsync(2900);
    expect(sheet.dismiss).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(100);
    vi.useRealTimers();
    await vi.waitFor(() =>
      expect(result()).toEqual({ success: true, status: 'PAYING', transactionId: 't1' }),
    );
  });

  it('the sheet stays open after the user cancelled in WeChat', async () => {
    inWechat('get_brand_wcpay_request:cancel');
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe('用户取消支付'));
    expect(sheet.dismiss).not.toHaveBeenCalled();
  });

  // Each row gives the outcomes of successive payments, the id received from WeChat, and whether
  // the stored "o1" is dropped. Two cancellations drop it, but an "ok" between them starts the
  // count again, and a received id equal to "o1" proves it right. A single "fail" is enough even
  // then.
  it.each<[string, string[], string | undefined, boolean]>([
    ['is forgotten after two cancelled payments', ['cancel', 'cancel'], undefined, true],
    ['stays if the user has paid between the two', ['cancel', 'ok', 'cancel'], undefined, false],
    ['stays if WeChat has sent it since the start', ['cancel', 'cancel', 'cancel'], 'o1', false],
    ['is forgotten if WeChat has sent another one since', ['cancel', 'cancel'], 'o2', true],
    ['is forgotten after one failed payment', ['fail'], 'o1', true],
  ])("the user's WeChat id %s", async (_, results, receivedId, isForgotten) => {
    clearWechatOpenId.mockClear();
    TestBed.inject(WechatCodeService).receivedId = receivedId;
    for (const [index, outcome] of results.entries()) {
      // Checked before every payment, so the id may be dropped only by the last one of the row.
      expect(clearWechatOpenId).not.toHaveBeenCalled();
      const invoke = inWechat(`get_brand_wcpay_request:${outcome}`);
      // A new order id per round keeps `findEarlierPayment` from asking for the cancelled payment
      // of the round before.
      const { tap, fixture } = await open(PaymentPickerComponent, { orderId: `${index}` });
      await tap('立即支付');
      await vi.waitFor(() =>
        expect([invoke.mock.calls.length, overlays.top('loading')]).toEqual([1, undefined]),
      );
      fixture.destroy();
    }
    expect(clearWechatOpenId).toHaveBeenCalledTimes(isForgotten ? 1 : 0);
  });

  // `results` are the successive answers about the cancelled payment, `asks` the expected number
  // of queries, and `payments` the `prePay` requests of both sheets together. So 1 means that the
  // second sheet didn't pay, and 2 that it did.
  it.each<[string, (string | AppError)[], { asks: number; payments: number; success?: boolean }]>([
    [
      'closes the sheet if it has succeeded',
      ['PAYING', 'PAID_SUCCESS'],
      { asks: 2, payments: 1, success: true },
    ],
    ['pays if it was really cancelled', ['PAYING', 'PAYING', 'PAYING'], { asks: 3, payments: 2 }],
    ['pays at once if the gateway has closed it', ['CLOSED'], { asks: 1, payments: 2 }],
    ['pays if its result fails to load', [refused, lost, refused], { asks: 3, payments: 2 }],
    ['pays after 5 seconds without a response', ['silence'], { asks: 1, payments: 2 }],
  ])(
    'after WeChat has reported a payment as cancelled, the pay button of a new sheet %s',
    async (_, results, { asks, payments, success }) => {
      inWechat('get_brand_wcpay_request:cancel');
      const first = await open(PaymentPickerComponent);
      await first.tap('立即支付');
      await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe('用户取消支付'));
      // Closes the alert of the first sheet, so that an alert found later can only come from the
      // second.
      await overlays.top('alert')!.dismiss();
      first.fixture.destroy();

      answers['getPaymentResult'] = () => {
        // The current request is already counted, so the first query reads index 0.
        const status = results[count('getPaymentResult') - 1];
        if (status instanceof AppError) return throwError(() => status);
        // A subject that never emits stands for a gateway that doesn't respond; only the time
        // limit ends this query.
        return status === 'silence' ? new Subject() : of({ status });
      };
      // The fare check of flights refuses paid orders.
      const beforePrePayFn = vi.fn(() => of(true));
      const { tap } = await open(PaymentPickerComponent, { beforePrePayFn });
      vi.useFakeTimers();
      onTestFinished(() => void vi.useRealTimers());
      void tap('立即支付');
      // Three quick answers with pauses of 1 s are through after about 2 s; the silent case needs
      // the full limit of 5 s.
      await vi.advanceTimersByTimeAsync(5000);
      expect([count('getPaymentResult'), count('prePay')]).toEqual([asks, payments]);
      // Only the second sheet has the check. If an earlier payment is found, it must not run at
      // all: 1 - 1 = 0 calls.
      expect(beforePrePayFn).toHaveBeenCalledTimes(payments - 1);
      expect(bodies['getPaymentResult']).toMatchObject({ orderId: '261', transactionId: 't1' });
      if (success) expect(result()).toMatchObject({ success, transactionId: 't1', isEarlierPayment: true });
      else expect([overlays.top('alert'), sheet.dismiss.mock.calls]).toEqual([undefined, []]);
    },
  );

  // WeChat calls the same callback twice here: first with an interim answer, which must not end
  // the payment, then with the real one or not at all.
  it.each([
    ['ends with the next result', 'PAID_SUCCESS', 'get_brand_wcpay_request:ok'],
    ['has no result after a minute', 'PAYING', undefined],
  ])('a payment whose password WeChat reports as pending %s', async (_, status, err_msg) => {
    let respond!: (answer: object) => void;
    const invoke = vi.fn((_name: string, _params: object, done: typeof respond) => (respond = done));
    vi.stubGlobal('WeixinJSBridge', { invoke });
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(invoke).toHaveBeenCalled());
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    respond({ err_msg: 'pre_verify_jsapi:ok' });
    await vi.advanceTimersByTimeAsync(59_000);
    expect([overlays.top('alert'), sheet.dismiss.mock.calls]).toEqual([undefined, []]);
    if (err_msg) respond({ err_msg });
    // With a second answer the sheet closes without further waiting. Without one, 59 s and 1 s
    // make the full minute, and the payment ends as "PAYING".
    await vi.advanceTimersByTimeAsync(err_msg ? 0 : 1000);
    expect(result()).toEqual({ success: true, status, transactionId: 't1' });
  });

  // The same refusal gets a different text by browser: on a phone it is only reported, while
  // WeChat for Windows or Mac also sends the user to the phone.
  it.each([
    ['Mozilla/5.0 (iPhone) MicroMessenger/8.0.50', '支付失败'],
    [
      'Mozilla/5.0 (Windows NT 10.0) MicroMessenger/7.0.20 WindowsWechat(0x63090c33)',
      '支付失败，请在手机微信中支付',
    ],
    ['Mozilla/5.0 (Macintosh) MicroMessenger/6.8.0 MacWechat/3.8.7', '支付失败，请在手机微信中支付'],
  ])('a payment that WeChat refuses in "%s" shows %s', async (userAgent, message) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    inWechat('system:access_denied');
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe(message));
  });

  // This user agent contains "MicroMessenger" too, so that word alone doesn't identify WeChat. The
  // bridge would answer "ok", which makes an unwanted call visible.
  it("in the browser of WeChat's edition for companies, the sheet shows a message and stays open", async () => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('wxwork/4.1.33 MicroMessenger/7.0.1');
    const invoke = inWechat('get_brand_wcpay_request:ok');
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() =>
      expect(overlays.top('alert')?.options['message']).toBe('请在微信公众号中打开支付!'),
    );
    expect([invoke.mock.calls, sheet.dismiss.mock.calls]).toEqual([[], []]);
  });

  it('without WeChat on the phone the sheet shows a message and stays open', async () => {
    TestBed.overrideProvider(PlatformService, { useValue: { isMobile: true } });
    TestBed.overrideProvider(WechatApp, { useValue: { isInstalled: async () => false } });
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe('请先安装微信'));
    expect(sheet.dismiss).not.toHaveBeenCalled();
  });

  // Without a transaction id the result can't be looked up by id, so the status "PAID_POLLING" has
  // to tell the caller that the user has paid.
  it('an order that was paid with WeChat closes the sheet, although its payment has no id', async () => {
    TestBed.overrideProvider(PlatformService, { useValue: { isMobile: true } });
    TestBed.overrideProvider(WechatApp, {
      useValue: { isInstalled: async () => true, pay: async () => 'OK' },
    });
    answers['prePay'] = () => of({ prepayId: 'p1', nonceStr: 'n' });
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(result()).toMatchObject({ success: true, status: 'PAID_POLLING' }));
  });

  // Brings a card payment to the point where only the final tap is left: picks the saved card, has
  // the code sent, which makes the `prePay` request, and types the code. It expects exactly one
  // `prePay` in `calls`, so a test with earlier payments empties that list first.
  async function typeCode() {
    const opened = await open(PaymentPickerComponent);
    await opened.tap('8901');
    await opened.tap('立即支付');
    await opened.tap('发送验证码');
    await vi.waitFor(() => {
      expect(count('prePay')).toBe(1);
      expect(opened.page.querySelector('.mvr-foot ion-button')).toHaveProperty('disabled', false);
    });
    const code = [...opened.page.querySelectorAll<HTMLElement & { value: string }>('ion-input')].at(-1)!;
    code.value = '123456';
    // Setting `value` from code raises no event, so the form learns of the input only through this
    // one.
    code.dispatchEvent(new CustomEvent('ionInput', { detail: { value: '123456' } }));
    await opened.fixture.whenStable();
    return opened;
  }

  it.each([
    ['when it has succeeded', () => of(null), { success: true, status: 'PAID_SUCCESS', transactionId: 't1' }],
    [
      'when its response is lost, and its status is then polled',
      () => throwError(() => lost),
      { success: true, status: 'PAYING', transactionId: 't1' },
    ],
  ])('a card payment closes the pay sheet %s', async (_, answer, expected) => {
    answers['smsPay'] = answer;
    const { tap } = await typeCode();
    await tap('银行卡支付');
    await vi.waitFor(() => expect(result()).toEqual(expected));
    expect(count('smsPay')).toBe(1);
  });

  // The card may have been charged despite the fault, so the sheet closes as "PAYING". It must
  // wait for the alert, because closing earlier would take the reason away from the user.
  it('after a fault of the gateway, the user reads the reason before the status of a card payment is polled', async () => {
    answers['smsPay'] = () => throwError(() => new AppError(ErrorType.system, 99, '余额<b>不足</b>'));
    const { tap } = await typeCode();
    await tap('银行卡支付');
    await vi.waitFor(() =>
      expect(overlays.top('alert')?.options['message']).toBe('余额&lt;b&gt;不足&lt;/b&gt;'),
    );
    expect(sheet.dismiss).not.toHaveBeenCalled();
    await overlays.top('alert')!.tap('确定');
    await vi.waitFor(() => expect(result()).toMatchObject({ status: 'PAYING', transactionId: 't1' }));
  });

  it('a card is not charged for an order whose cancelled WeChat payment has succeeded', async () => {
    inWechat('get_brand_wcpay_request:cancel');
    const { tap } = await open(PaymentPickerComponent);
    await tap('立即支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe('用户取消支付'));
    await overlays.top('alert')!.dismiss();
    // Forgets the requests of the WeChat payment, so that the counts below belong to the card
    // alone.
    calls = [];
    // The card payment gets its own id, "t2". A result with "t1" can therefore only come from the
    // earlier WeChat payment.
    answers['prePay'] = () => of({ transactionId: 't2', prepayId: 'p2', cardId: 'c1' });
    answers['getPaymentResult'] = () => of({ status: 'PAID_SUCCESS' });
    const card = await typeCode();
    await card.tap('银行卡支付');
    await vi.waitFor(() => expect(result()).toMatchObject({ transactionId: 't1', isEarlierPayment: true }));
    expect([bodies['getPaymentResult'], count('smsPay')]).toMatchObject([{ transactionId: 't1' }, 0]);
  });

  it('a payment with a saved card sends no empty fields of the form', async () => {
    await typeCode();
    expect(Object.values(bodies['prePay'])).not.toContain('');
  });

  // These errors mean that the card wasn't charged, so the form stays usable. Code 80 counts as
  // such a refusal although its type is `system`; code 99 in the test above doesn't.
  it.each([
    ['a business error', new AppError(ErrorType.business, 1, '验证码错误')],
    ['a refusal with code 80', new AppError(ErrorType.system, 80, '验证码错误')],
    ['an attempt without a network', unsent],
  ])('a card payment can be tried again after %s', async (_, error) => {
    answers['smsPay'] = () => throwError(() => error);
    const { page, tap } = await typeCode();
    await tap('银行卡支付');
    await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe(error.message));
    await vi.waitFor(() =>
      expect(page.querySelector('.mvr-foot ion-button')).toHaveProperty('disabled', false),
    );
    expect(sheet.dismiss).not.toHaveBeenCalled();
  });

  it('a typed number of a saved card finds that card, even if its id is a number', async () => {
    const known = { ...savedCard, cardId: 261 };
    // The error carries the id of the known card as its message. That is the text "261" while the
    // card has the number 261, so a strict comparison of the two would miss it.
    answers['queryCardInfo'] = () => throwError(() => new AppError(ErrorType.business, 8, '261'));
    answers['search'] = () => of([savedCard, known]);
    // The sheet normally provides this service; here the card form is created without one.
    TestBed.configureTestingModule({ providers: [PaySheetService] });
    const { componentInstance } = TestBed.createComponent(BankCardComponent);
    expect(await firstValueFrom(componentInstance.onQueryCardNo())).toBe(known);
  });

  // "SmsPay" alone gives the picker nothing to offer, so a list that isn't empty can still leave
  // the user without a way to pay.
  it('without a payment channel the pay button is disabled', async () => {
    answers['getPaymentChannels'] = () => of([{ channels: [{ channel: 'SmsPay' }] }]);
    const { page } = await open(PaymentPickerComponent);
    expect(page.textContent).toContain('暂无可用的支付方式');
    expect(page.querySelector('.mvr-foot ion-button')).toHaveProperty('disabled', true);
  });
});

describe('opening pay sheets', () => {
  // Records what the caller of `showPayModal` sees. `[undefined, 'end']` means that the sheet
  // closed, or never opened, without a result.
  const show = (payMode: 'Personally' | 'CorpCredit') => {
    const emitted: unknown[] = [];
    TestBed.inject(PayModalService)
      .showPayModal({ ...order, payMode })
      .subscribe({ next: value => emitted.push(value), complete: () => emitted.push('end') });
    return emitted;
  };
  // Includes closed modals, so its length tells how many were ever created.
  const sheets = () => overlays.created.filter(({ kind }) => kind === 'modal');

  it('a new sheet closes the last one, and a double tap opens only one', async () => {
    const [first, double] = [show('Personally'), show('Personally')];
    await vi.waitFor(() => expect(overlays.top('modal')?.options['component']).toBe(PaymentPickerComponent));
    // The second call finds `isOpening` set and ends at once, without touching the sheet that is
    // being opened.
    expect(double).toEqual([undefined, 'end']);
    show('CorpCredit');
    await vi.waitFor(() => expect(overlays.top('modal')?.options['component']).toBe(CreditPayComponent));
    expect(first).toEqual([undefined, 'end']);
    expect(sheets().filter(({ isOpen }) => isOpen)).toHaveLength(1);
  });

  it('no second sheet opens while a payment is running in the first', async () => {
    show('Personally');
    await vi.waitFor(() => expect(overlays.top('modal')).toBeDefined());
    // Does what `PaySheetService` does during a payment. `dismiss` is then refused, `closeLast`
    // returns false, and no new modal is created.
    overlays.top('modal')!.canDismiss = false;
    const second = show('Personally');
    await vi.waitFor(() => expect(second).toEqual([undefined, 'end']));
    expect(sheets()).toHaveLength(1);
  });

  // Unlike a new sheet, a change of user overrides the hold: `canDismiss` is set to true before
  // the dismissal, and the waiting caller gets undefined.
  it('the sheet closes when another user signs in, even while a payment is running in it', async () => {
    const emitted = show('CorpCredit');
    await vi.waitFor(() => expect(overlays.top('modal')).toBeDefined());
    overlays.top('modal')!.canDismiss = false;
    sessionChange$.next('identity');
    await vi.waitFor(() => expect(emitted).toEqual([undefined, 'end']));
    expect(overlays.top('modal')).toBeUndefined();
  });
});
