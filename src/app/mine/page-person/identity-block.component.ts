/*
 * Displays the user that the parent passes in and reports taps back through outputs. It holds no
 * state and does no navigation, so the parent decides what each tap leads to.
 */
import { Component, input, output } from '@angular/core';
import type { LoginUser } from '@app/core/session/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { ThumbnailPipe } from '@app/shared/format/pipes/thumbnail.pipe';

/** The signed-in user and their organisation. */
@Component({
  selector: 'app-identity-block',
  imports: [NamePipe, ThrottleClickDirective, ThumbnailPipe],
  templateUrl: './identity-block.component.html',
  styleUrl: './identity-block.component.scss',
})
export class IdentityBlockComponent {
  readonly user = input.required<LoginUser>();
  readonly isOrganization = input.required<boolean>();
  readonly isGovernment = input.required<boolean>();
  readonly canSwitch = input.required<boolean>();
  /**
   * The outputs carry no value, since the parent already knows the user that it passed in.
   */
  readonly openInfo = output<void>();
  readonly switchRole = output<void>();
  readonly openSetting = output<void>();
}
