/*
 * Tests `MobileLoginService` through its public methods, together with the real
 * `PasswordLoginService` and `SessionStartService`. The services around them, such as HTTP,
 * storage and navigation, are fakes that `setUp` creates anew for each test. A test changes the
 * answer of a fake, calls `login()`, and then checks which requests, windows and page changes
 * followed.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { AccountLoginHttpService } from '../account-login-http.service';
import { FrontLoginHttpService } from '../front-login-http.service';
import { MobileLoginService } from './mobile-login.service';
import { PasswordLoginService } from './password-login.service';

const result = { accountToken: 'a', employeeToken: 'e' };
/**
 * Builds the gateway's answer to the check before a password sign-in. The order of the arguments
 * matters: first whether the number is registered, then whether a captcha is needed.
 */
const status = (accountRegistered: boolean, captchaNeeded: boolean) => ({
  accountRegistered,
  captchaInfo: { captchaNeeded, captchaToken: 'token' },
});

function setUp(isPasswordLogin: boolean) {
  const parts = {
    auth: { dingtalkCorpId: 'ding' },
    front: { checkPasswordLoginStatus: vi.fn() },
    http: { loginPassword: vi.fn(() => of(result)), loginVerificationCode: vi.fn(() => of(result)) },
    storage: {
      // No stored sign-in mode, so the constructor of the service keeps the SMS mode and `setUp`
      // alone decides.
      getValue: async () => undefined,
      saveValue: vi.fn(async () => undefined),
      cacheAccountLoginResult: vi.fn(async () => undefined),
      clear: vi.fn(async () => undefined),
      // Emits synchronously, so the form already contains the invitation when `readInvitation()`
      // returns.
      getNativeItem: () => of({ token: 'invited' }),
    },
    router: { navigateRoot: vi.fn(), pushBeside: vi.fn() },
    toast: { show: vi.fn() },
    popWindow: { show: vi.fn(async (): Promise<{ data?: unknown }> => ({})) },
  };
  TestBed.configureTestingModule({
    providers: [
      MobileLoginService,
      PasswordLoginService,
      { provide: FrontLoginHttpService, useValue: parts.front },
      { provide: AccountLoginHttpService, useValue: parts.http },
      { provide: StorageService, useValue: parts.storage },
      { provide: RouterService, useValue: parts.router },
      { provide: ToastService, useValue: parts.toast },
      { provide: PopWindowService, useValue: parts.popWindow },
      { provide: AuthService, useValue: parts.auth },
      {
        provide: LoadingService,
        useValue: { cover: (_message: string, request$: Observable<unknown>) => request$ },
      },
    ],
  });
  const service = TestBed.inject(MobileLoginService);
  if (isPasswordLogin) service.switchMode();
  // Fills both secrets in either mode, because `patchValue` also writes to disabled controls. The
  // tests can thus show which of them is really sent.
  service.form.patchValue({ mobile: '13800138000', password: 'secret', verificationCode: '123456' });
  return { service, ...parts };
}

it('a password sign-in sends the stored invitation, but no SMS code', async () => {
  const { service, front, http } = setUp(true);
  // The number counts as unregistered here, yet the sign-in is sent: without a captcha,
  // `accountRegistered` is not looked at.
  front.checkPasswordLoginStatus.mockReturnValue(of(status(false, false)));
  service.readInvitation();
  await service.login();
  // Compares the whole request, so an SMS code in it would fail the test.
  expect(http.loginPassword).toHaveBeenCalledExactlyOnceWith({
    mobile: '13800138000',
    password: 'secret',
    operateSource: 'WebH5',
    loginScene: 'Invitation',
    invitationCode: 'invited',
  });
});

it('a password sign-in shows the captcha once, and sends nothing if its window is closed', async () => {
  const { service, front, http, popWindow, router } = setUp(true);
  front.checkPasswordLoginStatus.mockReturnValue(of(status(true, true)));
  // The window fake returns no `data` at first, as if the user had closed it.
  await service.login();
  expect(http.loginPassword).not.toHaveBeenCalled();

  popWindow.show.mockResolvedValue({ data: { captchaCode: 'a7Kp', captchaToken: 'token' } });
  await service.login();
  // One check for each call of `login()`. The repeated sign-in with the captcha code skips the
  // check; otherwise the count would be 3.
  expect(front.checkPasswordLoginStatus).toHaveBeenCalledTimes(2);
  expect(http.loginPassword).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ captchaCode: 'a7Kp', captchaToken: 'token' }),
  );
  expect(router.navigateRoot).toHaveBeenCalledWith('tabs');
});

it('an unknown mobile number shows a message instead of a captcha', async () => {
  const { service, front, toast, popWindow } = setUp(true);
  // The captcha flag must be true here, because `PasswordLoginService` hands the status back only
  // in that case.
  front.checkPasswordLoginStatus.mockReturnValue(of(status(false, true)));
  await service.login();
  expect(toast.show).toHaveBeenCalledWith({ message: '手机号暂未注册' });
  expect(popWindow.show).not.toHaveBeenCalled();
});

it('when a session that began with an SMS code has expired, DingTalk does not sign in the user', async () => {
  const { service, auth } = setUp(false);
  await service.login();
  // `setUp` starts with the value "ding". `MobileLoginService` does not touch this field itself;
  // it is cleared while the session is stored.
  expect(auth.dingtalkCorpId).toBeUndefined();
});

it('an account without an identity opens the page with its invitations', async () => {
  const { service, http, router } = setUp(false);
  http.loginVerificationCode.mockReturnValue(of({ ...result, employeeToken: '' }));
  await service.login();
  expect(router.pushBeside).toHaveBeenCalledWith('invitation-process');
});

it('the login page stays open when the session cannot be stored', async () => {
  const { service, storage, router } = setUp(false);
  // A plain `Error`, which `run` would throw again. That `login()` still resolves shows that
  // `storeSession` handles the failure and reports it by its result.
  storage.cacheAccountLoginResult.mockRejectedValue(new Error('full'));
  await service.login();
  expect(storage.clear).toHaveBeenCalled();
  expect(router.navigateRoot).not.toHaveBeenCalled();
});
