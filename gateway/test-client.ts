import assert from 'node:assert/strict';
import { Refusal } from './area.ts';
import { areas } from './areas.ts';
import { demoEmployeeToken } from './session.ts';
import type { ServerState } from './server-state.ts';

/** Returns a function that calls the gateway's handlers as a signed-in employee, without a server. */
export function client(serverState: ServerState, employeeId: string) {
  return <Answer>(address: string, body: object = {}): Answer => {
    const [path, query = ''] = address.split('?');
    const handler = areas.map(area => ({ ...area.open, ...area.signedIn })[path]).find(Boolean);
    assert.ok(handler, `no such call: ${path}`);
    return handler({
      serverState,
      body,
      query: Object.fromEntries(new URLSearchParams(query)),
      employeeToken: demoEmployeeToken(employeeId),
      accountToken: '',
      origin: '',
    }) as Answer;
  };
}
export type Client = ReturnType<typeof client>;

/** Makes the gateway do its next step for an order at once, such as issuing the tickets. */
export const due = (call: Client, id: string) => call(`/__gateway/due?orderId=${id}`);

/** The code with which the gateway refuses a call, or undefined if it accepts it. */
export const refusalCode = (run: () => unknown): number | undefined => {
  try {
    run();
    return undefined;
  } catch (error) {
    assert.ok(error instanceof Refusal, String(error));
    return error.code;
  }
};
