import { HttpContext, HttpContextToken } from '@angular/common/http';
import type { RequestOptions } from './api-http-client';

/**
 * Failures of a request that open no error popup, because the page that sent the request shows them. "lost":
 * only those after which the gateway may have processed the request. "refused": only refusals. "all": every failure.
 */
export type SkippedErrors = 'lost' | 'refused' | 'all';

export const errorPopupSkipped = new HttpContextToken<SkippedErrors | undefined>(() => undefined);

/**
 * Function of the caller that runs if the gateway refuses the request because the login has expired. It runs
 * before the app signs the user out. For example, it removes the refused order from the unconfirmed orders.
 */
export const beforeExpiry = new HttpContextToken<(() => Promise<unknown>) | undefined>(() => undefined);

export const expiryHandledByCaller = new HttpContextToken(() => false);

/**
 * Options of a request whose caller handles an expired session: the app neither ends the session nor opens the
 * sign-in page. `of` are the failures that open no error popup, either.
 */
export const skipSignInRedirect = (of?: SkippedErrors): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, of).set(expiryHandledByCaller, true),
});

/**
 * Options of a request whose page shows failures itself, so that no error popup opens. By default ("lost"),
 * this applies only to failures after which the gateway may have processed the request, such as a time-out.
 * With "all", it applies to every failure. `ifExpired` runs if the login has expired (see `beforeExpiry`).
 */
export const skipErrorPopup = (
  of: SkippedErrors = 'lost',
  ifExpired?: () => Promise<unknown>,
): RequestOptions => ({
  context: new HttpContext().set(errorPopupSkipped, of).set(beforeExpiry, ifExpired),
});
