import { Injectable } from '@angular/core';

export interface DebugConsole {
  destroy(): void;
}
type DebugConsoleType = new () => DebugConsole;

/** The on-screen console that ships with the app. Few people ever open it, so it loads when they do. */
@Injectable({ providedIn: 'root' })
export class DebugConsoleScript {
  /** Nothing when the script can't be loaded. */
  async load(): Promise<DebugConsoleType | undefined> {
    const page = globalThis as { VConsole?: DebugConsoleType };
    if (!page.VConsole) {
      await new Promise<unknown>(done => {
        const script = document.createElement('script');
        script.src = 'assets/scripts/vconsole.min.js';
        script.onload = script.onerror = done;
        document.head.append(script);
      });
    }
    return page.VConsole;
  }
}
