import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { NameUtils } from '@app/shared/format/names/name-utils';

const describe = (user: LoginUser): string => {
  const corp = user.corpShortName || user.corpName;
  return escapeHtml((NameUtils.getName(user) || '另一位用户') + (corp ? `（${corp}）` : ''));
};

/** Asks the user before a login link replaces the current session, because anybody can send such a link. */
@Injectable({ providedIn: 'root' })
export class LoginChangeService {
  private readonly storage = inject(StorageService);
  private readonly auth = inject(AuthService);
  private readonly alert = inject(AlertService);

  /**
   * Returns true if the user of `employeeToken` may be signed in. If another user is signed in now, asks that
   * user in an alert. Throws if the employee of the token can't be loaded.
   */
  async confirmLoginChange(employeeToken: string): Promise<boolean> {
    const session = await this.storage.getAccountLoginCache();
    if (!session?.employeeToken || session.employeeToken === employeeToken) return true;
    const [next, current] = await Promise.all([
      firstValueFrom(this.auth.getEmployeeOf(employeeToken)),
      this.currentUser(session.employeeToken),
    ]);
    return next.id === current?.id || this.ask(next, current);
  }

  /** Returns the signed-in user. Right after the sign-in, the device may not have stored the record yet. */
  private async currentUser(employeeToken: string): Promise<LoginUser | undefined> {
    const stored = await this.storage.getUserOfSession();
    return stored ?? firstValueFrom(this.auth.getEmployeeOf(employeeToken)).catch(() => undefined);
  }

  private ask(next: LoginUser, current: LoginUser | undefined): Promise<boolean> {
    const shown = current ? `当前：${describe(current)}<br>` : '';
    return new Promise(answer => {
      void this.alert.showCustomMessageAlert({
        title: '切换登录用户？',
        message: `${shown}切换为：${describe(next)}`,
        noText: '不切换',
        okText: '切换',
        noCallback: () => answer(false),
        okCallback: () => answer(true),
        backdropDismiss: false,
      });
    });
  }
}
