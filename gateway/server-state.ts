import { randomUUID } from 'node:crypto';

/**
 * All data of the gateway for one group of clients. Each browser test names its own state, so that tests can
 * run side by side; all other clients share the state "".
 */
export class ServerState {
  private readonly parts = new Map<object, unknown>();
  /** Prepared responses for the next call of a path; set through "/__gateway/plan". */
  readonly plans: Plan[] = [];
  readonly log: LoggedCall[] = [];
  /** Sends ids as numbers, as some real gateways do; set through "/__gateway/numbered-ids". */
  hasNumberedIds = false;

  part<T>(key: object, seed: (serverState: ServerState) => T): T {
    if (!this.parts.has(key)) this.parts.set(key, seed(this));
    return this.parts.get(key) as T;
  }
}

export interface Plan {
  path: string;
  /** Milliseconds until the response is sent. */
  delay?: number;
  /** HTTP status to respond with. */
  status?: number;
  /** Plain text to respond with, without an envelope. */
  text?: string;
  /** Envelope to respond with. */
  envelope?: { code: number; message?: string; data?: unknown };
  /** For how many calls the plan is used; 1 by default. */
  times?: number;
}

export interface LoggedCall {
  path: string;
  query: Record<string, string>;
  body: unknown;
  headers: Record<string, string>;
}

/** Declares a piece of state: `const addresses = part(() => [...seed])`, read as `addresses(serverState)`. */
export function part<T>(seed: (serverState: ServerState) => T): (serverState: ServerState) => T {
  const key = {};
  return serverState => serverState.part(key, seed);
}

export const newId = (): string => randomUUID();
