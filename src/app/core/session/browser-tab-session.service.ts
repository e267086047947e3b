import { Injectable, inject } from '@angular/core';
import type { AccountLoginResult } from './records';
import { StorageService } from './storage.service';

/**
 * All tabs of a browser share one session. If another user signs in in one tab, the others still show the
 * previous user: a booking there would be for the wrong user. When such a tab notices it, it ignores
 * taps, sends nothing and reloads.
 *
 * A tab continues if the same user has only signed in again with the account. After a link login it reloads,
 * because that session has a travel approval of its own, which the pages of the tab don't know.
 */
@Injectable({ providedIn: 'root' })
export class BrowserTabSessionService {
  private readonly storage = inject(StorageService);
  /** The session whose pages this tab shows. Undefined if there can be no other tabs. */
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

  /** Call this when the pages of this tab belong to the stored session. */
  showsStoredSession(): void {
    if (this.shown) this.shown = this.storage.getAccountLoginCache();
  }

  showsEmployee(id: string): void {
    this.shownEmployee = id;
  }

  /** The session for a request. Never resolves in a tab that shows another user. */
  async getSession(): Promise<AccountLoginResult | undefined> {
    const { shown } = this;
    const session = await this.storage.getAccountLoginCache();
    // The session is also returned if this tab has changed it itself, and is about to show the new one.
    if (!shown || (await this.goesOn(await shown, session)) || shown !== this.shown) return session;
    this.reloadTab();
    return new Promise(() => undefined);
  }

  private async check(): Promise<void> {
    const { shown } = this;
    const [mine, stored] = await Promise.all([shown, this.storage.getAccountLoginCache()]);
    if (!(await this.goesOn(mine, stored)) && shown === this.shown) this.reloadTab();
  }

  private async goesOn(mine?: AccountLoginResult, stored?: AccountLoginResult): Promise<boolean> {
    if (mine?.employeeToken === stored?.employeeToken) return true;
    if (!mine?.accountToken || !stored?.accountToken) return false;
    const employee = (await this.storage.hasLogin()) && (await this.storage.getUserOfSession());
    return !!employee && employee.id === this.shownEmployee;
  }

  private reloadTab(): void {
    document.body.inert = true;
    location.reload();
  }
}
