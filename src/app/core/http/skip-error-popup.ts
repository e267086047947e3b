import { HttpContext, HttpContextToken } from '@angular/common/http';
import type { RequestOptions } from './api-http-client';

/**
 * Failures that the caller shows itself. "lost": only those after which the request may have succeeded.
 * "all": every failure.
 */
type SkippedErrors = 'lost' | 'all';

export const errorPopupSkipped = new HttpContextToken<SkippedErrors | undefined>(() => undefined);

/** Runs when the login has expired, before the session ends. For example, forgets a refused order. */
export const beforeExpiry = new HttpContextToken<(() => Promise<unknown>) | undefined>(() => undefined);

export const expiryHandledByCaller = new HttpContextToken(() => false);

/** Options of a request that checks the session: if it has expired, no sign-in page opens. */
export const skipSignInRedirect = (): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, 'lost').set(expiryHandledByCaller, true),
});

/** Options of a request whose caller explains a lost response itself, instead of the common error window. */
export const skipErrorPopup = (
  of: SkippedErrors = 'lost',
  ifExpired?: () => Promise<unknown>,
): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, of).set(beforeExpiry, ifExpired),
});
