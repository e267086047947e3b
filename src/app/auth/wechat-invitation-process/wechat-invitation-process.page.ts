import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvitationProcessService } from '../invitation-process/invitation-process.service';
import { TryAgainComponent } from '../invitation-process/try-again.component';
import { PersonalMembershipService } from '../personal-membership.service';

/**
 * The page for users who signed in with WeChat. Like `InvitationProcessPage`, it shows invitations to join an
 * organisation, or offers to register.
 */
@Component({
  selector: 'app-wechat-invitation-process',
  imports: [IonButton, IonContent, ThrottleClickDirective, TryAgainComponent],
  templateUrl: './wechat-invitation-process.page.html',
  styleUrl: './wechat-invitation-process.page.scss',
  providers: [InvitationProcessService],
})
export class WechatInvitationProcessPage {
  protected readonly showGuide = inject(InvitationProcessService).showGuide;
  protected readonly membership = inject(PersonalMembershipService);
}
