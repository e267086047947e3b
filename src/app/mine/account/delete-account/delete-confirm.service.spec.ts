/*
 * Checks what the user gets to see when the response to the account deletion is lost, with the
 * HTTP services replaced by fakes. The deletion fails as a lost connection and the account query
 * as an expired login, so the result depends on `isTokenLogin` alone.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, throwError } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { AccountCancelHttpService } from '../account-cancel-http.service';
import { AccountInfoHttpService } from '../account-info-http.service';
import { DeleteConfirmService } from './delete-confirm.service';

// The columns after the name are `isTokenLogin`, the final step and the number of alerts. With
// `false`, the expired login proves the deletion; with `true`, nothing is checked and the lost
// connection is shown.
it.each([
  ['a user who has signed in themselves reads that the account is deleted', false, 'done', 0],
  ['a user who came by a link sees the error', true, 'check', 1],
])(
  'if the response to the deletion is lost, and then the account record refused, %s',
  async (_name, isTokenLogin, expectedStep, errors) => {
    const lost = new AppError(ErrorType.http, ErrorCode.unknown, '网络异常');
    const expired = new AppError(ErrorType.auth, ErrorCode.noAuth, '登录失效');
    const showError = vi.spyOn(AppError.prototype, 'presentAlert').mockResolvedValue();
    // `loginUserInfo` must be an Observable, since the service pipes it while it is being created.
    const auth = { isTokenLogin, loginUserInfo: EMPTY, endSession: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        DeleteConfirmService,
        { provide: AuthService, useValue: auth },
        { provide: LoadingService, useValue: { show: vi.fn(), dismiss: async () => undefined } },
        { provide: AccountCancelHttpService, useValue: { cancelAccount: () => throwError(() => lost) } },
        {
          provide: AccountInfoHttpService,
          useValue: { getAccountBasicInfo: () => throwError(() => expired) },
        },
      ],
    });
    const service = TestBed.inject(DeleteConfirmService);
    await service.deleteAccount();
    let step: string | undefined;
    service.currentStep.subscribe(current => (step = current));
    expect([step, showError.mock.calls.length]).toEqual([expectedStep, errors]);
  },
);
