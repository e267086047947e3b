import { Capacitor } from '@capacitor/core';

/** The app shell tells of its "resume" and "pause" as events of the document. */
export function listenToShell(): void {
  if (!Capacitor.isNativePlatform()) return;
  void import('@capacitor/app').then(({ App }) => {
    void App.addListener('resume', () => document.dispatchEvent(new Event('resume')));
    void App.addListener('pause', () => document.dispatchEvent(new Event('pause')));
  });
}
