import { Type, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from './api-http-client';

type AnyCall = [body?: unknown, ...extras: RequestExtras];
/** A call without a typed body may be made without one. */
type Call<Body> = unknown extends Body ? AnyCall : [body: Body, ...extras: RequestExtras];

export type Endpoint<Answer, Body = unknown> = (...call: Call<Body>) => Observable<Answer>;

interface EndpointOptions {
  /** Goes out when the call names no body. */
  emptyBody?: object;
  client?: Type<ApiHttpClient>;
}

/** Declares one POST of an HTTP service, in the initialiser of its field. */
export function endpoint<Answer = unknown, Body = unknown>(
  path: string,
  { emptyBody, client = ApiHttpClient }: EndpointOptions = {},
): Endpoint<Answer, Body> {
  const http = inject(client);
  const post = (...[body = emptyBody, ...extras]: AnyCall) => http.post<Answer>(path, body, ...extras);
  return post as Endpoint<Answer, Body>;
}

/** The same for a path that ends with an argument: `endpointWith(path + 'delete?id=')`. */
export function endpointWith<Answer = unknown, Body = unknown>(
  path: string,
  rest = '',
  { emptyBody, client = ApiHttpClient }: EndpointOptions = {},
): (argument: string | number | boolean, ...call: Call<Body>) => Observable<Answer> {
  const http = inject(client);
  return (argument, ...call) => {
    const [body = emptyBody, ...extras] = call as AnyCall;
    return http.post<Answer>(path + encodeURIComponent(argument) + rest, body, ...extras);
  };
}

/** Declares a GET. */
export function endpointGet<Answer = unknown>(
  path: string,
): (...extras: RequestExtras) => Observable<Answer> {
  const http = inject(ApiHttpClient);
  return (...extras) => http.get<Answer>(path, ...extras);
}
