import { Injectable, inject } from '@angular/core';
import type { AccountLoginResult } from './records';
import { StorageService } from './storage.service';

/**
 * All tabs of a browser share one session. If another user signs in in one tab, the others still show the
 * previous user: a booking there would be for the wrong user. When such a tab notices it, it ignores
 * taps, sends nothing and reloads.
 *
 * If the same user signs in again on the sign-in page, the other tabs continue. After a link login they
 * reload even for the same user: the new session has a travel approval of its own, which their pages don't
 * know.
 */
@Injectable({ providedIn: 'root' })
export class BrowserTabSessionService {
  private readonly storage = inject(StorageService);
  /** The session whose pages this tab shows. Undefined in the phone app, which has no browser tabs. */
  private shown?: Promise<AccountLoginResult | undefined>;
  private shownEmployee?: string;

  watch(): void {
    this.shown = this.storage.getAccountLoginCache();
    this.storage.sessionChange$.subscribe(() => {
      this.shownEmployee = undefined;
      this.adoptStoredSession();
    });
    const check = () => void this.check();
    window.addEventListener('focus', check);
    document.addEventListener('visibilitychange', check);
  }

  /**
   * Call this if the device's storage was slow at the start, so that the app has opened the sign-in page, and
   * found the stored session only then. Without this call, the tab would take that session for a sign-in in
   * another tab, and reload.
   */
  adoptStoredSession(): void {
    if (this.shown) this.shown = this.storage.getAccountLoginCache();
  }

  setShownEmployee(id: string): void {
    this.shownEmployee = id;
  }

  /**
   * Returns the session for a request. If another user has signed in in another tab, reloads this tab and
   * never resolves, so that the request isn't sent.
   */
  async getSession(): Promise<AccountLoginResult | undefined> {
    const { shown } = this;
    const session = await this.storage.getAccountLoginCache();
    // Don't reload if the user has signed in or out in this tab in the meantime: `this.shown` has then
    // changed.
    if (!shown || (await this.canContinue(await shown, session)) || shown !== this.shown) return session;
    this.reloadTab();
    return new Promise(() => undefined);
  }

  private async check(): Promise<void> {
    const { shown } = this;
    const [mine, stored] = await Promise.all([shown, this.storage.getAccountLoginCache()]);
    if (!(await this.canContinue(mine, stored)) && shown === this.shown) this.reloadTab();
  }

  private async canContinue(mine?: AccountLoginResult, stored?: AccountLoginResult): Promise<boolean> {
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
