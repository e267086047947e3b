import { Capacitor } from '@capacitor/core';

/** Sends the Android shell's "resume" and "pause" as events of the document. The iOS shell does so itself. */
export function listenToShell(): void {
  if (Capacitor.getPlatform() !== 'android') return;
  void import('@capacitor/app').then(({ App }) => {
    void App.addListener('resume', () => document.dispatchEvent(new Event('resume')));
    void App.addListener('pause', () => document.dispatchEvent(new Event('pause')));
  });
}
