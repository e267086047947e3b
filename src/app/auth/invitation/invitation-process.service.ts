/*
 * Takes an account through its invitations into the app: loads them, shows them in a modal, then
 * queries the roles and switches to the first. Failing to load the invitations counts as having
 * none, whereas an error in a later step rejects the promise of `enter`.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { InvitationService } from '@app/core/invitation/invitation.service';
import { RouterService } from '@app/core/navigation/router.service';
import { RoleService } from '../role.service';
import { INVITATION_WINDOW } from './invitation-window';
import type { Invitation } from './records';

/** Finds an identity for an account that signed in without one, among the invitations that wait for it. */
@Injectable({ providedIn: 'root' })
export class InvitationProcessService {
  private readonly invitations = inject(InvitationService);
  private readonly loadWindow = inject(INVITATION_WINDOW, { optional: true });
  private readonly roles = inject(RoleService);
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);

  /** Answers whether the app was entered; if not, the user can still register. */
  async enter(): Promise<boolean> {
    const invitations = await this.gather();
    if (!invitations.length || !this.loadWindow) return false;
    const component = await this.loadWindow();
    const componentProps = { invitations, fromTab: false };
    await this.popWindow.show({ component, componentProps, backdropDismiss: false });

    await this.loading.show({ message: '获取当前登录角色' });
    // The default keeps the destructuring valid if the query completes without a value. On an
    // error, `finally` still removes the loading indicator before the rejection reaches the caller
    // of `enter`.
    const [role] = await firstValueFrom(this.roles.queryAllRoles(), { defaultValue: [] }).finally(() =>
      this.loading.dismiss(),
    );
    if (!role) return false;
    // The switch may complete without emitting; the default then counts it as not entered, and no
    // navigation follows.
    const isEntered = await firstValueFrom(this.roles.chooseEmployeeRole(role.employeeId), {
      defaultValue: false,
    });
    if (isEntered) await this.router.navigateRoot('tabs');
    return isEntered;
  }

  private async gather(): Promise<Invitation[]> {
    await this.loading.show({ message: '正在获取邀请···' });
    try {
      return await firstValueFrom(this.invitations.getAllInvitations());
    } catch {
      // The service has told the user.
      return [];
    } finally {
      // Runs before the result reaches `enter`, so the loading indicator is dismissed before the
      // modal is requested.
      await this.loading.dismiss();
    }
  }
}
