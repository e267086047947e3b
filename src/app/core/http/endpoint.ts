import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from './api-http-client';

type AnyCall = [body?: unknown, ...extras: RequestExtras];
/** A call without a typed body may be made without one. */
type Call<Body> = unknown extends Body ? AnyCall : [body: Body, ...extras: RequestExtras];

export type Endpoint<Answer, Body = unknown> = (...call: Call<Body>) => Observable<Answer>;

/** Declares one POST of an HTTP service, in the initialiser of its field. */
export function endpoint<Answer = unknown, Body = unknown>(path: string): Endpoint<Answer, Body> {
  const http = inject(ApiHttpClient);
  const post = (...call: AnyCall) => http.post<Answer>(path, ...call);
  return post as Endpoint<Answer, Body>;
}

/** The same for a path that ends with an argument: `endpointWith(path + 'delete?id=')`. */
export function endpointWith<Answer = unknown, Body = unknown>(
  path: string,
  rest = '',
): (argument: string | number, ...call: Call<Body>) => Observable<Answer> {
  const http = inject(ApiHttpClient);
  return (argument, ...call) =>
    http.post<Answer>(path + encodeURIComponent(argument) + rest, ...(call as AnyCall));
}
