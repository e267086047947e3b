import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { InvitationService } from '@app/core/invitation/invitation.service';
import { RouterService } from '@app/core/navigation/router.service';
import { InvitationComponent } from '../invitation/invitation.component';
import type { Invitation } from '../invitation/records';
import { RoleService } from '../role.service';

/**
 * Shows invitations to join an organisation to users who belong to none and have no personal membership. Once
 * the user has accepted one, signs them in as an employee of that organisation. Provided by the page, so each
 * visit starts anew.
 */
@Injectable()
export class InvitationProcessService {
  private readonly service = inject(InvitationService);
  private readonly roles = inject(RoleService);
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);

  /**
   * Whether the page offers to register. Undefined until the invitations have loaded. False if there are some,
   * unless the account still has no identity after them.
   */
  readonly showGuide = signal<boolean | undefined>(undefined);
  /** The step that the retry button repeats. */
  readonly failedStep = signal<(() => Promise<void>) | undefined>(undefined);

  constructor() {
    // Wait for the end of the page transition, which closes open modals, before showing the invitations.
    const timer = setTimeout(() => void this.answerInvitations(), 300);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  retry(): void {
    const step = this.failedStep();
    this.failedStep.set(undefined);
    void step?.();
  }

  private readonly answerInvitations = async (): Promise<void> => {
    const invitations = await this.gather();
    if (!invitations.length) return this.showGuide.set(true);
    this.showGuide.set(false);
    const componentProps = { invitations, fromTab: false };
    await this.popWindow.show({ component: InvitationComponent, componentProps, backdropDismiss: false });
    await this.enterFirstRole();
  };

  private async gather(): Promise<readonly Invitation[]> {
    try {
      return await firstValueFrom(this.loading.cover('正在获取邀请···', this.service.getAllInvitations()));
    } catch {
      // `InvitationService` has already shown the error. The page now offers a retry.
      this.failedStep.set(this.answerInvitations);
      return [];
    }
  }

  private readonly enterFirstRole = async (): Promise<void> => {
    const roles$ = this.loading.cover('获取当前登录角色', this.roles.queryAllRoles());
    const roles = await firstValueFrom(roles$).catch(() => undefined);
    if (roles?.length) {
      const choice = this.roles.chooseEmployeeRole(roles[0].employeeId);
      if (await firstValueFrom(choice, { defaultValue: false })) {
        await this.router.navigateRoot('tabs');
        return;
      }
    }
    // Offer a retry if the identities couldn't be loaded (`roles` is undefined), or if the switch to the
    // first identity failed. A user without any identity has to register instead.
    if (!roles || roles.length) this.failedStep.set(this.enterFirstRole);
    else this.showGuide.set(true);
  };
}
