import { Injectable } from '@angular/core';
import { loadScript } from './load-script';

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
    if (!page.VConsole) await loadScript('assets/scripts/vconsole.min.js');
    return page.VConsole;
  }
}
