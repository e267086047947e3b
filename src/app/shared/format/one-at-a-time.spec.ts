/*
 * Checks that a second action is ignored during the first, and that a failure ends the busy state.
 */
import { OneAtATime } from './one-at-a-time';

it('runs one action at a time, and allows the next one after a failure', async () => {
  const steps = new OneAtATime();
  const action = vi.fn(async () => {
    throw new Error('offline');
  });
  const first = steps.run(action);
  // This ignored call resolves, so its promise can be dropped.
  void steps.run(action);
  expect([action.mock.calls.length, steps.isBusy()]).toEqual([1, true]);
  await expect(first).rejects.toThrow('offline');
  expect(steps.isBusy()).toBe(false);
  await expect(steps.run(action)).rejects.toThrow('offline');
});
