import { randomUUID } from 'node:crypto';

/**
 * All data of the gateway for one group of clients. Each browser test names a state of its own, so that tests
 * can run side by side. All other clients share the state "".
 */
export class ServerState {
  private readonly parts = new Map<object, unknown>();
  /** Responses that a test has prepared through "/__gateway/plan", for the next calls of a path. */
  readonly plans: Plan[] = [];
  readonly log: LoggedCall[] = [];
  /**
   * Whether responses contain ids as numbers, as those of some real gateways do. Tests set it through
   * "/__gateway/numbered-ids".
   */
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
  /** Text to respond with, in place of JSON. */
  text?: string;
  /** JSON to respond with. The code 0 means success. */
  envelope?: { code: number; message?: string; data?: unknown };
  /** How many calls get this response; 1 by default. */
  times?: number;
  /** Whether the test passes even if no call gets this response. */
  mayStayUnused?: boolean;
  isUsed?: boolean;
}

export interface LoggedCall {
  path: string;
  query: Record<string, string>;
  body: unknown;
  headers: Record<string, string>;
}

/**
 * Declares data that each `ServerState` has for itself. After `const addresses = part(() => [...seed])`, the
 * data of one state is `addresses(serverState)`.
 */
export function part<T>(seed: (serverState: ServerState) => T): (serverState: ServerState) => T {
  const key = {};
  return serverState => serverState.part(key, seed);
}

export const newId = (): string => randomUUID();
