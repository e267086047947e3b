import { Component, DestroyRef, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalController } from '@ionic/angular/modal-controller';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { InvitationService } from '@app/core/invitation/invitation.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvitationComponent } from '../invitation/invitation.component';
import type { Invitation } from '../invitation/records';
import { PersonalMembershipService } from '../personal-membership.service';
import { RoleService } from '../role.service';

/** Leads an account without an identity to its first one. */
@Component({
  selector: 'app-invitation-process',
  imports: [IonButton, IonContent, ThrottleClickDirective],
  templateUrl: './invitation-process.page.html',
  styleUrl: './invitation-process.page.scss',
})
export class InvitationProcessPage {
  private readonly logger = getLogger('InvitationProcessPage');
  private readonly service = inject(InvitationService);
  private readonly roles = inject(RoleService);
  private readonly loading = inject(LoadingService);
  private readonly modals = inject(ModalController);
  private readonly router = inject(RouterService);
  protected readonly membership = inject(PersonalMembershipService);

  protected readonly invitations = signal<readonly Invitation[]>([]);
  protected readonly showGuide = signal(false);
  /** What failed on the way, to be tried again. */
  protected readonly failedStep = signal<(() => Promise<void>) | undefined>(undefined);

  constructor() {
    // The page slides in undisturbed.
    const timer = setTimeout(() => void this.loadInvitations(), 300);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  protected retry(step: () => Promise<void>): void {
    this.failedStep.set(undefined);
    void step();
  }

  private readonly loadInvitations = async (): Promise<void> => {
    const overlay = await this.loading.show({ message: '正在获取邀请···' });
    try {
      this.invitations.set(await firstValueFrom(this.service.getAllInvitations()));
    } catch (error) {
      // The service has shown the reason.
      this.logger.warn('getAllInvitations', error);
      this.failedStep.set(this.loadInvitations);
    } finally {
      this.showGuide.set(true);
      void overlay.dismiss();
    }
    if (!this.invitations().length) return;
    const window = await this.modals.create({
      component: InvitationComponent,
      componentProps: { invitations: this.invitations(), fromTab: false },
      backdropDismiss: false,
      mode: 'ios',
    });
    await window.present();
    await window.onDidDismiss();
    await this.enterFirstRole();
  };

  private readonly enterFirstRole = async (): Promise<void> => {
    const overlay = await this.loading.show({ message: '获取当前登录角色' });
    const roles = await firstValueFrom(this.roles.queryAllRoles(), { defaultValue: undefined });
    await overlay.dismiss();
    if (roles?.length) {
      const choice = this.roles.chooseEmployeeRole(roles[0].employeeId);
      if (await firstValueFrom(choice, { defaultValue: false })) {
        await this.router.navigateRoot('tabs');
        return;
      }
    }
    if (!roles || roles.length) this.failedStep.set(this.enterFirstRole);
    this.invitations.set([]);
  };
}
