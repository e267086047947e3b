/*
 * Fake time drives a source that never completes, so only the timer started when no subscribers
 * remain can end the sharing.
 */
import { Subject, take } from 'rxjs';
import { shareBriefly } from './share-briefly';

it('subscribers within a second share one request, and later ones send a new one', () => {
  vi.useFakeTimers();
  const load = vi.fn(() => answers);
  const answers = new Subject<string>();
  const shared = shareBriefly(load);
  const emitted: string[] = [];
  const listen = () => shared.pipe(take(1)).subscribe(answer => emitted.push(answer));
  listen();
  answers.next('一');
  // `take(1)` has already ended the first subscription; this one gets '一' from the replay buffer.
  listen();
  expect([load.mock.calls.length, emitted]).toEqual([1, ['一', '一']]);
  // Exactly the reset delay, counted from the second listener's end.
  vi.advanceTimersByTime(1000);
  listen();
  expect(load).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
