import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

type Post = ApiHttpClient['post'];
export type Endpoint<Answer> = (
  body?: Parameters<Post>[1],
  params?: Parameters<Post>[2],
  options?: Parameters<Post>[3],
) => Observable<Answer>;

/** Declares one POST of an HTTP service, in the initialiser of its field. */
export function endpoint<Answer = unknown>(path: string): Endpoint<Answer> {
  const http = inject(ApiHttpClient);
  return (body, params, options) => http.post<Answer>(path, body, params, options);
}

/** The same for a path that ends with an argument. */
export function endpointWith<Answer = unknown>(
  path: string,
  rest = '',
): (argument: string | number, ...call: Parameters<Endpoint<Answer>>) => Observable<Answer> {
  const http = inject(ApiHttpClient);
  return (argument, body, params, options) =>
    http.post<Answer>(path + encodeURIComponent(argument) + rest, body, params, options);
}
