import { Capacitor } from '@capacitor/core';

/** Tells of the shell's "resume" and "pause" as events of the document. The shell of iOS does so by itself. */
export function listenToShell(): void {
  if (Capacitor.getPlatform() !== 'android') return;
  void import('@capacitor/app').then(({ App }) => {
    void App.addListener('resume', () => document.dispatchEvent(new Event('resume')));
    void App.addListener('pause', () => document.dispatchEvent(new Event('pause')));
  });
}
