import { HttpContext, HttpContextToken } from '@angular/common/http';
import type { RequestOptions } from './api-http-client';

/** Of which failures the caller tells: "lost" leaves requests that the gateway couldn't read to the common window. */
type SkippedErrors = 'lost' | 'all';

export const errorPopupSkipped = new HttpContextToken<SkippedErrors | undefined>(() => undefined);

/** What is still to be done for the user before an expired login goes. */
export const beforeExpiry = new HttpContextToken<(() => Promise<unknown>) | undefined>(() => undefined);

export const expiryHandledByCaller = new HttpContextToken(() => false);

/** Options of a request that tries out whether the session still is good: an expired one brings no sign-in. */
export const skipSignInRedirect = (): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, 'lost').set(expiryHandledByCaller, true),
});

/** Options of a request whose lost answer the caller explains better than the window for all failures. */
export const skipErrorPopup = (
  of: SkippedErrors = 'lost',
  ifExpired?: () => Promise<unknown>,
): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, of).set(beforeExpiry, ifExpired),
});
