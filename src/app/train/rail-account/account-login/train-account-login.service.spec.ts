/*
 * Runs the login service against stubs and checks which answers from 12306 let the booking go on.
 * `open` builds the service with a filled form, and its stubs write into one shared `steps` array,
 * so a test can compare toasts, windows and the choice of buyer as a single ordered list. The
 * account service is the real one, fed by a stubbed account list. Further tests cover the lock
 * against parallel requests, the account that the form starts with and the tracking of a stored
 * password.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, defer, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { AlertWindowOptions } from '@app/shared/ui/alert-window/alert-window.component';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import type { TrainLoginResult } from '../rail-account-records';
import { TrainAccount12306HttpService } from '../train-account-12306-http.service';
import { TrainLoginHttpService } from '../train-login-http.service';
import { TrainTurnManualService } from '../train-turn-manual.service';
import { TrainAccountLoginService } from './train-account-login.service';

const zhou = { id: 'a', loginUsername: '13700137002', loginPassword: 'sealed.x1' };
const lin = { id: 'b', loginUsername: '13800138000', loginPassword: 'sealed.x2' };

/**
 * Without `result`, the login request never answers, so the service stays busy once a login has
 * started. `stored` stands for options that another page has left in the page data.
 */
function open(result?: TrainLoginResult, { stored }: { stored?: object } = {}) {
  const steps: string[] = [];
  const sent = vi.fn(() => (result ? of(result) : NEVER));
  // `defer` calls `sent` on subscription, not when the service creates the request. `sent` thus
  // counts the requests that really start, and both ways to log in share that count.
  const login = () => defer(sent);
  const provide = (token: object, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      TrainAccountLoginService,
      provide(LoadingService, { cover: (_: string, request$: unknown) => request$ }),
      provide(ToastService, { showToast: (text: string) => steps.push(text) }),
      provide(PageDataService, { get: () => of(stored) }),
      provide(TrainLoginHttpService, { login, loginWithExistAccount: login }),
      provide(TrainAccount12306HttpService, {
        getAccounts: () => of({ accounts: [zhou, lin], lastLoginAccountId: 'a' }),
      }),
      provide(AlertWindowService, {
        alert: ({ message, buttons }: AlertWindowOptions) => {
          steps.push(message!);
          // Presses the last button, the one that agrees. This has to happen before the alert
          // emits, because `ask` then returns its flag.
          buttons?.at(-1)?.action?.();
          return of({});
        },
      }),
      provide(PopWindowService, {
        show: async ({ componentProps }: { componentProps: { options: Record<string, unknown> } }) => {
          steps.push(`${componentProps.options['operationOnLoginFail']}`);
          return { data: { verificationSuccess: true } };
        },
      }),
      provide(TrainTurnManualService, {
        updateTurnToManualBooking: (value: boolean) => steps.push(`for agents: ${value}`),
        showModal: (reason: string) => {
          steps.push(reason);
          return of({ turnToManualBooking: true });
        },
      }),
    ],
  });
  const service = TestBed.inject(TrainAccountLoginService);
  // Both fields are required: with one of them empty, `login` would return false before sending
  // anything.
  service.form.patchValue({ identity: '13900139003', password: 'secret' });
  return { service, steps, sent };
}

const byMessage = '根据铁路局规定，你的账号需要先完成短信核验。';
// The columns are the name, the answer of 12306, the return value of `login` and the expected
// `steps`. In the last two rows the booking goes on because the stubbed window accepts the offer,
// so `for agents: false` must not follow.
it.each<[string, TrainLoginResult, boolean, string[]]>([
  ['succeeds continues the booking', { success: true }, true, ['登录成功', 'for agents: false']],
  [
    'needs a code by text message continues the booking after it',
    { success: false, operationOnLoginFail: 'NeedCaptcha' },
    true,
    [byMessage, 'NeedCaptcha', 'for agents: false'],
  ],
  [
    'needs a verified phone number continues the booking after it',
    { success: false, operationOnLoginFail: 'NeedVerifyMobile' },
    true,
    [byMessage, 'NeedVerifyMobile', 'for agents: false'],
  ],
  [
    'needs an identity check does not continue the booking',
    { success: false, operationOnLoginFail: 'CheckIdentity', description: '请核验身份' },
    false,
    [],
  ],
  [
    'needs an identity check at a station does not continue the booking',
    { success: false, operationOnLoginFail: 'VerifyInTrainStationWithDoc', description: '请到车站核验' },
    false,
    [],
  ],
  [
    'fails with any other error offers a booking by agents',
    { success: false, description: '维护中' },
    true,
    ['维护中'],
  ],
  ['fails without a message offers a booking by agents, too', { success: false }, true, ['12306登录失败']],
])('a 12306 login that %s', async (_name, result, goesOn, expected) => {
  const { service, steps } = open(result);
  expect(await service.login()).toBe(goesOn);
  expect(steps).toEqual(expected);
  // The form shows just the gateway's text. In the last row it stays empty, since the fallback
  // text goes to the offer window alone.
  expect(service.loginErrorMessage()).toBe(result.description ?? '');
  service.form.patchValue({ identity: '1' });
  expect(service.loginErrorMessage()).toBe('');
});

it('a 12306 login that the user must settle at a station shows an error, even if the gateway sends no text', async () => {
  const { service } = open({ success: false, operationOnLoginFail: 'VerifyInTrainStationWithDoc' });
  await service.login();
  expect(service.loginErrorMessage()).toBe('12306登录失败');
});

it('the login for tickets that are already bought does not offer our agents', async () => {
  const { service, steps } = open({ success: false });
  // Options passed to `start` mark the login as one for tickets already bought. The same failure
  // that leads to an offer in the table above now only sets the error message.
  await service.start(lin);
  expect(await service.login()).toBe(false);
  expect(steps).toEqual([]);
  expect(service.loginErrorMessage()).toBe('12306登录失败');
});

it('only one login request is sent at a time', () => {
  const { service, sent } = open();
  // The service locks itself synchronously, so the next two calls already find it busy. Awaiting
  // this first call would hang, as its request never answers.
  void service.login();
  void service.login();
  void service.loginWithExistAccount(lin);
  expect(sent).toHaveBeenCalledOnce();
});

// The columns after the name are the passed options, the stored options and the expected account.
// In the second row both are present and the stored ones win. In the third, `lastLoginAccountId`
// decides.
it.each([
  ['the account that the page passes to it', lin, undefined, lin],
  ['the account that another page has stored', zhou, lin, lin],
  ['the account used last', undefined, undefined, zhou],
])('the 12306 login form starts with %s', async (_name, options, stored, expected) => {
  const { service } = open(undefined, { stored });
  await service.start(options);
  expect(service.form.value.identity).toBe(expected.loginUsername);
});

it('a stored password counts as stored again when the user undoes an edit', () => {
  const { service } = open();
  void service.loginWithExistAccount(zhou);
  // The stored password is `sealed.x1`. Typing `a` makes the field differ from it, and putting
  // `sealed.x1` back makes them equal again.
  const isStored = ['a', zhou.loginPassword].map(password => {
    service.form.patchValue({ password });
    return service.isPasswordStored();
  });
  expect(isStored).toEqual([false, true]);
});
