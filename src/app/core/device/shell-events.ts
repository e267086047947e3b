import { Capacitor } from '@capacitor/core';

/**
 * Makes the document emit "resume" when the user returns to the app on Android, and "pause" when the user
 * leaves it. On iOS, Capacitor does so itself.
 */
export function listenToShell(): void {
  if (Capacitor.getPlatform() !== 'android') return;
  void import('@capacitor/app').then(({ App }) => {
    void App.addListener('resume', () => document.dispatchEvent(new Event('resume')));
    void App.addListener('pause', () => document.dispatchEvent(new Event('pause')));
  });
}
