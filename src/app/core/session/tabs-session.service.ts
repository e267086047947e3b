import { Injectable, inject } from '@angular/core';
import { StorageService } from './storage.service';

/**
 * All tabs of a browser share one session. Who comes back to a tab that still shows an earlier user would book as
 * the new one under the old one's name: the tab starts anew instead.
 */
@Injectable({ providedIn: 'root' })
export class TabsSessionService {
  private readonly storage = inject(StorageService);
  private shown = this.readToken();

  watch(): void {
    this.storage.sessionChange$.subscribe(() => (this.shown = this.readToken()));
    const check = () => void this.check();
    window.addEventListener('focus', check);
    document.addEventListener('visibilitychange', check);
  }

  private async check(): Promise<void> {
    const shown = this.shown;
    const [mine, stored] = await Promise.all([shown, this.readToken()]);
    // A change of this tab's own is on its way to the screen.
    if (mine !== stored && shown === this.shown) location.reload();
  }

  private async readToken(): Promise<string | undefined> {
    return (await this.storage.getAccountLoginCache())?.employeeToken;
  }
}
