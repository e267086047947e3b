/*
 * Checks, with faked time, that a reported focus opens the on-screen keyboard once, and that
 * resetting the test module during the debounce cancels this.
 */
import { TestBed } from '@angular/core/testing';
import { DeviceKeyboard } from '@app/core/device/keyboard';
import { FieldKeyboard } from './field-keyboard';

it.each([
  ['opens the keyboard for a focused field', () => undefined, 1],
  ['opens no keyboard after its test has ended', () => TestBed.resetTestingModule(), 0],
])('%s', (_name, end, times) => {
  vi.useFakeTimers();
  const show = vi.spyOn(TestBed.inject(DeviceKeyboard), 'show').mockResolvedValue();
  TestBed.inject(FieldKeyboard).follow(true);
  end();
  // This goes well past the 220 ms debounce.
  vi.advanceTimersByTime(1000);
  expect(show).toHaveBeenCalledTimes(times);
});
