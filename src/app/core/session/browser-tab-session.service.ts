import { Injectable, inject } from '@angular/core';
import type { AccountLoginResult } from './records';
import { StorageService } from './storage.service';

/**
 * All tabs of a browser share one session. A tab that still shows an earlier user would book as the new one under the
 * old one's name: as soon as it finds that out it takes no more taps, sends nothing and starts anew. Who has only signed
 * in again to the same account goes on where they were. A link opens a session of its own, with an application that the
 * pages of another tab know nothing of.
 */
@Injectable({ providedIn: 'root' })
export class BrowserTabSessionService {
  private readonly storage = inject(StorageService);
  /** The session whose pages this tab shows; absent where there are no other tabs. */
  private shown?: Promise<AccountLoginResult | undefined>;
  private shownEmployee?: string;

  watch(): void {
    this.shown = this.storage.getAccountLoginCache();
    this.storage.sessionChange$.subscribe(() => {
      this.shownEmployee = undefined;
      this.showsStoredSession();
    });
    const check = () => void this.check();
    window.addEventListener('focus', check);
    document.addEventListener('visibilitychange', check);
  }

  /** From now on the pages of this tab belong to the stored session. */
  showsStoredSession(): void {
    if (this.shown) this.shown = this.storage.getAccountLoginCache();
  }

  showsEmployee(id: string): void {
    this.shownEmployee = id;
  }

  /** The session that a request takes along; none ever comes for a tab that shows somebody else. */
  async getSession(): Promise<AccountLoginResult | undefined> {
    const { shown } = this;
    const session = await this.storage.getAccountLoginCache();
    // A change of this tab's own is on its way to the screen.
    if (!shown || (await this.goesOn(await shown, session)) || shown !== this.shown) return session;
    this.startAnew();
    return new Promise(() => undefined);
  }

  private async check(): Promise<void> {
    const { shown } = this;
    const [mine, stored] = await Promise.all([shown, this.storage.getAccountLoginCache()]);
    if (!(await this.goesOn(mine, stored)) && shown === this.shown) this.startAnew();
  }

  private async goesOn(mine?: AccountLoginResult, stored?: AccountLoginResult): Promise<boolean> {
    if (mine?.employeeToken === stored?.employeeToken) return true;
    if (!mine?.accountToken || !stored?.accountToken) return false;
    const employee = (await this.storage.hasLogin()) && (await this.storage.getUserOfSession());
    return !!employee && employee.id === this.shownEmployee;
  }

  private startAnew(): void {
    document.body.inert = true;
    location.reload();
  }
}
