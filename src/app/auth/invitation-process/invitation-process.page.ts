import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PersonalMembershipService } from '../personal-membership.service';
import { InvitationProcessService } from './invitation-process.service';
import { TryAgainComponent } from './try-again.component';

/**
 * The page that opens after the sign-in if the account belongs to no organisation and has no membership.
 * Shows the user's invitations, or offers to register.
 */
@Component({
  selector: 'app-invitation-process',
  imports: [IonButton, IonContent, ThrottleClickDirective, TryAgainComponent],
  templateUrl: './invitation-process.page.html',
  styleUrl: './invitation-process.page.scss',
  providers: [InvitationProcessService],
})
export class InvitationProcessPage {
  protected readonly showGuide = inject(InvitationProcessService).showGuide;
  protected readonly membership = inject(PersonalMembershipService);
}
