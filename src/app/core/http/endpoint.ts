import { Type, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from './api-http-client';

type AnyCall = [body?: unknown, ...extras: RequestExtras];
/**
 * Arguments of a method that `endpoint` creates. The body is optional if the endpoint gives no type for it.
 */
type Call<Body> = unknown extends Body ? AnyCall : [body: Body, ...extras: RequestExtras];

export type Endpoint<Answer, Body = unknown> = (...call: Call<Body>) => Observable<Answer>;

interface EndpointOptions {
  /** Sent if the call passes no body. */
  emptyBody?: object;
  /** Emitted if the response has no data: the gateway may leave out an empty list or page. */
  emptyAnswer?: object;
  client?: Type<ApiHttpClient>;
}

/** Creates an HTTP service's method for a POST request. Must be called in an injection context. */
export function endpoint<Answer = unknown, Body = unknown>(
  path: string,
  { emptyBody, emptyAnswer, client = ApiHttpClient }: EndpointOptions = {},
): Endpoint<Answer, Body> {
  const http = inject(client);
  const post = (...[body = emptyBody, ...extras]: AnyCall) => {
    const answer$ = http.post<Answer>(path, body, ...extras);
    return emptyAnswer ? answer$.pipe(map(answer => answer ?? emptyAnswer)) : answer$;
  };
  return post as Endpoint<Answer, Body>;
}

/**
 * Like `endpoint`, but the first argument of each call becomes part of the URL, between `path` and `rest`.
 */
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

export function endpointGet<Answer = unknown>(
  path: string,
): (...extras: RequestExtras) => Observable<Answer> {
  const http = inject(ApiHttpClient);
  return (...extras) => http.get<Answer>(path, ...extras);
}
