/*
 * Checks both outcomes of the race in `requestAuthCode`, with a fake client in the global `dd` so
 * that `dingtalk-client` isn't loaded.
 */
import { DingTalkBridge } from './dingtalk';

const client = globalThis as { dd?: object };
const requestAuthCode = async () => ({ code: 'c1' });

afterEach(() => {
  delete client.dd;
  vi.useRealTimers();
});

it.each([
  ['responds returns the code', (done: () => void) => done(), 'c1'],
  ['never responds ends with an error message', () => undefined, '钉钉没有响应'],
])('requesting a sign-in code from a DingTalk client that %s', async (_, ready, expected) => {
  vi.useFakeTimers();
  client.dd = { env: { platform: 'pc' }, ready, runtime: { permission: { requestAuthCode } } };
  // `catch` is attached before the time passes. Otherwise the rejection would count as unhandled.
  const answer = new DingTalkBridge().requestAuthCode('corp').catch((error: Error) => error.message);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await answer).toBe(expected);
});
