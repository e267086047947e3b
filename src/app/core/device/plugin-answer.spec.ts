/*
 * Checks `pluginAnswer` with promises that resolve, reject and never settle.
 */
import { pluginAnswer } from './plugin-answer';

it('a plug-in that rejects or does not respond returns the fallback', async () => {
  vi.useFakeTimers();
  const answers = [
    pluginAnswer(Promise.resolve('told'), 'unknown'),
    pluginAnswer(Promise.reject(new Error('not implemented')), 'unknown'),
    pluginAnswer(new Promise(() => undefined), 'unknown'),
  ];
  // Reaches the default limit of 2000 ms, at which the third call gives up.
  await vi.advanceTimersByTimeAsync(2000);
  vi.useRealTimers();
  expect(await Promise.all(answers)).toEqual(['told', 'unknown', 'unknown']);
});
