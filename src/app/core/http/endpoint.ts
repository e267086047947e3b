import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from './api-http-client';

/** A call without a typed body may be made without one. */
type Call<Body> = unknown extends Body
  ? [body?: unknown, ...extras: RequestExtras]
  : [body: Body, ...extras: RequestExtras];

export type Endpoint<Answer, Body = unknown> = (...call: Call<Body>) => Observable<Answer>;

/** Declares one POST of an HTTP service, in the initialiser of its field. */
export function endpoint<Answer = unknown, Body = unknown>(path: string): Endpoint<Answer, Body> {
  const http = inject(ApiHttpClient);
  return (body, ...extras) => http.post<Answer>(path, body, ...extras);
}

/** The same for a path that ends with an argument: `endpointWith(path + 'delete?id=')`. */
export function endpointWith<Answer = unknown, Body = unknown>(
  path: string,
  rest = '',
): (argument: string | number, ...call: Call<Body>) => Observable<Answer> {
  const http = inject(ApiHttpClient);
  return (argument, body, ...extras) =>
    http.post<Answer>(path + encodeURIComponent(argument) + rest, body, ...extras);
}
