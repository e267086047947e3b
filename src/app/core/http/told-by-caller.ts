import { HttpContext, HttpContextToken } from '@angular/common/http';
import type { RequestOptions } from './api-http-client';

export const toldByCaller = new HttpContextToken(() => false);

export const expiryHandledByCaller = new HttpContextToken(() => false);

/** Options of a request that tries out whether the session still is good: an expired one brings no sign-in. */
export const expiryToldByCaller = (): RequestOptions => ({
  context: new HttpContext().set(toldByCaller, true).set(expiryHandledByCaller, true),
});

/** Options of a request whose lost answer the caller explains better than the window for all failures. */
export const withOwnWords = (): RequestOptions => ({ context: new HttpContext().set(toldByCaller, true) });
