import { Injectable, inject } from '@angular/core';
import type { AccountLoginResult } from './records';
import { StorageService } from './storage.service';

/**
 * All tabs of a browser share one session. A tab that still shows an earlier user would book as the new one under the
 * old one's name: as soon as it finds that out it takes no more taps, sends nothing and starts anew.
 */
@Injectable({ providedIn: 'root' })
export class TabsSessionService {
  private readonly storage = inject(StorageService);
  /** Whose pages this tab shows; absent where there are no other tabs. */
  private shown?: Promise<string | undefined>;

  watch(): void {
    this.shown = this.readToken();
    this.storage.sessionChange$.subscribe(() => (this.shown = this.readToken()));
    const check = () => void this.check();
    window.addEventListener('focus', check);
    document.addEventListener('visibilitychange', check);
  }

  /** The session that a request takes along; none ever comes for a tab that shows somebody else. */
  async getSession(): Promise<AccountLoginResult | undefined> {
    const { shown } = this;
    const session = await this.storage.getAccountLoginCache();
    const isOwn = !shown || (await shown) === session?.employeeToken;
    // A change of this tab's own is on its way to the screen.
    if (isOwn || shown !== this.shown) return session;
    this.startAnew();
    return new Promise(() => undefined);
  }

  private async check(): Promise<void> {
    const shown = this.shown;
    const [mine, stored] = await Promise.all([shown, this.readToken()]);
    if (mine !== stored && shown === this.shown) this.startAnew();
  }

  private startAnew(): void {
    document.body.inert = true;
    location.reload();
  }

  private async readToken(): Promise<string | undefined> {
    return (await this.storage.getAccountLoginCache())?.employeeToken;
  }
}
