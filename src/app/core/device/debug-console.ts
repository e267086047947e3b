import { Injectable } from '@angular/core';

export interface DebugConsole {
  destroy(): void;
}

/** The on-screen console; its script ships with the app and is loaded by the start page. */
@Injectable({ providedIn: 'root' })
export class DebugConsoleScript {
  /** Nothing while the script has not loaded. */
  get Console(): (new () => DebugConsole) | undefined {
    return (globalThis as { VConsole?: new () => DebugConsole }).VConsole;
  }
}
