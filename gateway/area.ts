import type { ServerState } from './server-state.ts';

export interface Call<Body = Record<string, unknown>> {
  serverState: ServerState;
  /** The JSON body of the request; `{}` if it has none. */
  body: Body;
  query: Record<string, string>;
  /** The tokens from the request's headers, without "Bearer ". Empty if the request has none. */
  accountToken: string;
  employeeToken: string;
  /** The gateway's address, for responses that contain URLs. */
  origin: string;
}

// `any`, because each handler declares its own type of request body.
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Handler = (call: Call<any>) => unknown;

/** All calls for one subject, such as the postal addresses of users. `areas.ts` lists all areas. */
export interface Area {
  /** Calls that need no sign-in. */
  open?: Record<string, Handler>;
  /**
   * Calls of signed-in users. Without a valid employee token the response has the code 1120, and the app asks
   * the user to sign in again.
   */
  signedIn?: Record<string, Handler>;
}

/** Thrown by a handler that refuses a call. The response contains its `code`, `message` and `data`. */
export class Refusal extends Error {
  readonly code: number;
  readonly data: unknown;
  constructor(code: number, message: string, data?: unknown) {
    super(message);
    this.code = code;
    this.data = data;
  }
}

/** Returned by a handler whose response isn't JSON, such as a picture. */
export class RawAnswer {
  readonly type: string;
  readonly body: string;
  /** Whether browsers may cache the response for a day. */
  readonly isCacheable: boolean;
  constructor(type: string, body: string, isCacheable = false) {
    this.type = type;
    this.body = body;
    this.isCacheable = isCacheable;
  }
}

/** Refuses the call if one of these fields is missing or empty. */
export function requireFields(body: object, ...names: string[]): void {
  for (const name of names) {
    const value = (body as Record<string, unknown>)[name];
    if (value === undefined || value === null || value === '') throw new Refusal(98, `参数错误: ${name}`);
  }
}

export interface Page<T> {
  content: T[];
  page: number;
  pageNumber: number;
  pageSize: number;
  totalPage: number;
  totalElements: number;
}

export function pageOf<T>(all: readonly T[], body: { pageNumber?: number; pageSize?: number }): Page<T> {
  const pageSize = body.pageSize ?? 20;
  const pageNumber = body.pageNumber ?? 1;
  return {
    content: all.slice((pageNumber - 1) * pageSize, pageNumber * pageSize),
    page: pageNumber,
    pageNumber,
    pageSize,
    totalPage: Math.ceil(all.length / pageSize),
    totalElements: all.length,
  };
}
