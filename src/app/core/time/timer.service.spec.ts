/*
 * Counts ticks under fake time to show that a second start silences the first subscriber, and that
 * a stop silences the one that is left.
 */
import { TestBed } from '@angular/core/testing';
import { CommonHttpService } from '../common/common-http.service';
import { TimerService } from './timer.service';

it('starting the timer again ends the previous ticker', () => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({ providers: [{ provide: CommonHttpService, useValue: {} }] });
  const timer = TestBed.inject(TimerService);
  const ticks = [0, 0];
  timer.startTimer().subscribe(() => ticks[0]++);
  vi.advanceTimersByTime(2000);
  timer.startTimer().subscribe(() => ticks[1]++);
  vi.advanceTimersByTime(3000);
  expect(ticks).toEqual([2, 3]);

  const stopped = vi.fn();
  // The stop takes effect on subscription, because `stopTimer` wraps its work in `defer`.
  timer.stopTimer().subscribe(stopped);
  vi.advanceTimersByTime(3000);
  expect([ticks, stopped.mock.calls.length]).toEqual([[2, 3], 1]);
  vi.useRealTimers();
});
