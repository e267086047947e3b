import { HttpContext, HttpContextToken } from '@angular/common/http';
import type { RequestOptions } from './api-http-client';

/** Of which failures the caller tells: "lost" leaves requests that the gateway couldn't read to the common window. */
type OwnWords = 'lost' | 'all';

export const toldByCaller = new HttpContextToken<OwnWords | undefined>(() => undefined);

/** What is still to be done for the user before an expired login goes. */
export const beforeExpiry = new HttpContextToken<(() => Promise<unknown>) | undefined>(() => undefined);

export const expiryHandledByCaller = new HttpContextToken(() => false);

/** Options of a request that tries out whether the session still is good: an expired one brings no sign-in. */
export const expiryToldByCaller = (): RequestOptions => ({
  context: new HttpContext().set(toldByCaller, 'lost').set(expiryHandledByCaller, true),
});

/** Options of a request whose lost answer the caller explains better than the window for all failures. */
export const withOwnWords = (of: OwnWords = 'lost', ifExpired?: () => Promise<unknown>): RequestOptions => ({
  context: new HttpContext().set(toldByCaller, of).set(beforeExpiry, ifExpired),
});
