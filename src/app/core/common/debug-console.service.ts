import { Injectable, inject } from '@angular/core';
import { DebugConsole, DebugConsoleScript } from '../device/debug-console';

@Injectable({ providedIn: 'root' })
export class DebugConsoleService {
  private readonly script = inject(DebugConsoleScript);
  private console: DebugConsole | undefined;

  get hasConsole(): boolean {
    return !!this.console;
  }

  create(): void {
    const { Console } = this.script;
    if (!this.console && Console) this.console = new Console();
  }

  destroy(): void {
    this.console?.destroy();
    this.console = undefined;
  }
}
