import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { listenToShell } from './shell-events';

it('each return to the app emits one event, also on iOS, whose shell sends it itself', async () => {
  const platform = vi.spyOn(Capacitor, 'getPlatform');
  const resumed = vi.fn();
  document.addEventListener('resume', resumed);
  const passedOn: number[] = [];
  for (const name of ['ios', 'android']) {
    platform.mockReturnValue(name);
    listenToShell();
    await vi.dynamicImportSettled();
    // On Android, `listenToShell` adds its listeners through the plug-in `App`, which takes a moment. The
    // plug-in handles its calls in order, so the listeners are there when this later call has its result.
    await App.getState();
    document.dispatchEvent(new Event('visibilitychange'));
    passedOn.push(resumed.mock.calls.length);
  }
  document.removeEventListener('resume', resumed);
  expect(passedOn).toEqual([0, 1]);
});
