import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { listenToShell } from './shell-events';

it('each return to the app is told once, also where the shell tells the document by itself', async () => {
  const platform = vi.spyOn(Capacitor, 'getPlatform');
  const resumed = vi.fn();
  document.addEventListener('resume', resumed);
  const passedOn: number[] = [];
  for (const name of ['ios', 'android']) {
    platform.mockReturnValue(name);
    listenToShell();
    await vi.dynamicImportSettled();
    // Answers after the listener is there.
    await App.getState();
    document.dispatchEvent(new Event('visibilitychange'));
    passedOn.push(resumed.mock.calls.length);
  }
  document.removeEventListener('resume', resumed);
  expect(passedOn).toEqual([0, 1]);
});
