import { Injectable } from '@angular/core';
import { loadScript } from './load-script';

export interface DebugConsole {
  destroy(): void;
}
type DebugConsoleType = new () => DebugConsole;

/** The on-screen debug console. Its script loads on demand, because few people ever open it. */
@Injectable({ providedIn: 'root' })
export class DebugConsoleScript {
  /** Returns undefined if the script can't be loaded. */
  async load(): Promise<DebugConsoleType | undefined> {
    const page = globalThis as { VConsole?: DebugConsoleType };
    if (!page.VConsole) await loadScript('assets/scripts/vconsole.min.js');
    return page.VConsole;
  }
}
