import type { HttpInterceptorFn, HttpRequest } from '@angular/common/http';
import { tap } from 'rxjs';
import { AppError, ErrorType } from '../app-error';
import { isEnvelope } from '../envelope';

const expiredLogin = [401, 1120];

/** Requests that sign the user in. */
const signIn = /\/account\/(login\/|tmc\/(login|registerVerificationCode))/;

/**
 * True if the codes mean that the gateway refuses a sign-in; the sign-in page shows why. If the request carries
 * the tokens of an old session, that session has expired: it must be removed, or no sign-in would ever succeed.
 */
const isRefusedSignIn = ({ url, headers }: HttpRequest<unknown>): boolean =>
  signIn.test(url) && !headers.has('Authorization') && !headers.has('AccountToken');

/** Throws an `AppError` if the gateway responds that the login has expired. */
export const AuthCodeInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    tap(event => {
      if (!isEnvelope(event)) return;
      const { code, message } = event.body!;
      if (!expiredLogin.includes(code)) return;
      if (isRefusedSignIn(request))
        throw new AppError(ErrorType.business, code, message || '登录失败，请重试');
      throw new AppError(ErrorType.auth, code, message);
    }),
  );
