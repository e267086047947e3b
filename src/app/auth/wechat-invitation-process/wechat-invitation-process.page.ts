import { Component, DestroyRef, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvitationProcessService } from '../invitation/invitation-process.service';
import { PersonalMembershipService } from '../personal-membership.service';

/** For a WeChat user whose account has no identity yet. */
@Component({
  selector: 'app-wechat-invitation-process',
  imports: [IonButton, IonContent, ThrottleClickDirective],
  templateUrl: './wechat-invitation-process.page.html',
  styleUrl: './wechat-invitation-process.page.scss',
})
export class WechatInvitationProcessPage {
  protected readonly membership = inject(PersonalMembershipService);

  constructor() {
    // An overlay opened during the change of pages would be closed by it.
    const invitations = inject(InvitationProcessService);
    const start = setTimeout(() => void invitations.enter(), 300);
    inject(DestroyRef).onDestroy(() => clearTimeout(start));
  }
}
