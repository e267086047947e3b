/*
 * Simulates leaving and returning with fake time, to check that the several events of one absence
 * give a single emission.
 */
import { TestBed } from '@angular/core/testing';
import { setVisibility } from '@testing/absence';
import { AppStatusService } from './app-status.service';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const send = (name: string) => {
  if (name === 'hidden' || name === 'visible') setVisibility(name);
  else (name === 'blur' || name === 'focus' ? window : document).dispatchEvent(new Event(name));
};

it.each([
  ['browser', ['blur', 'hidden'], ['visible', 'focus']],
  ['browser window that stays visible beside others', ['blur'], ['focus']],
  ['phone shell', ['pause', 'hidden'], ['resume', 'visible']],
])('in a %s, an absence counts once, and only if it was long enough', (_shell, leaving, returning) => {
  const returned = vi.fn();
  const subscription = TestBed.inject(AppStatusService).onReturnAfter(5).subscribe(returned);
  for (const [minutes, count] of [
    [4, 0],
    [6, 1],
  ]) {
    // Both rounds share one subscription, so `count` is cumulative: 4 minutes stay below the limit
    // of 5, then 6 exceed it. The extra events of a shell must neither emit again nor restart the
    // measured time.
    leaving.forEach(send);
    vi.setSystemTime(Date.now() + minutes * 60_000);
    returning.forEach(send);
    expect(returned).toHaveBeenCalledTimes(count);
  }
  subscription.unsubscribe();
});
