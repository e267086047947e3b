import { randomUUID } from 'node:crypto';

/**
 * All that the gateway remembers for one group of clients. A browser test names a serverState of its own, so
 * tests run side by side without meeting; everybody else shares the serverState "".
 */
export class ServerState {
  private readonly parts = new Map<object, unknown>();
  /** What the next call of a path meets: set through the control address. */
  readonly plans: Plan[] = [];
  readonly log: LoggedCall[] = [];
  /** Some gateways have numbers for ids: set through the control address. */
  hasNumberedIds = false;

  part<T>(key: object, seed: (serverState: ServerState) => T): T {
    if (!this.parts.has(key)) this.parts.set(key, seed(this));
    return this.parts.get(key) as T;
  }
}

export interface Plan {
  path: string;
  /** Milliseconds to wait before the answer. */
  delay?: number;
  /** Answers this HTTP status. */
  status?: number;
  /** Answers this text as it stands, in place of the envelope. */
  text?: string;
  /** Answers this envelope. */
  envelope?: { code: number; message?: string; data?: unknown };
  /** How many calls the plan serves; 1 unless given. */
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
