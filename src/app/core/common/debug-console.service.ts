import { Injectable, inject } from '@angular/core';
import { filter, switchMap } from 'rxjs';
import { DebugConsole, DebugConsoleScript } from '../device/debug-console';
import { StorageService } from '../session/storage.service';

@Injectable({ providedIn: 'root' })
export class DebugConsoleService {
  private readonly script = inject(DebugConsoleScript);
  private console: DebugConsole | undefined;
  private opening: object | undefined;

  constructor() {
    const storage = inject(StorageService);
    // The debug console on the page lists all requests with their data. Close it when the user signs out:
    // otherwise the password of the next sign-in on this device would appear there.
    storage.sessionChange$
      .pipe(
        switchMap(() => storage.getAccountLoginCache()),
        filter(login => !login),
      )
      .subscribe(() => this.destroy());
  }

  get hasConsole(): boolean {
    return !!this.console;
  }

  async create(): Promise<void> {
    if (this.console || this.opening) return;
    const mine = (this.opening = {});
    const Console = await this.script.load();
    // Open no console if `destroy` was called while the console's script was loading.
    if (this.opening !== mine) return;
    this.opening = undefined;
    if (Console) this.console = new Console();
  }

  destroy(): void {
    this.opening = undefined;
    this.console?.destroy();
    this.console = undefined;
  }
}
