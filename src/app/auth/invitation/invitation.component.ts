import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { EMPTY, Observable, finalize, forkJoin, switchMap, take } from 'rxjs';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { RoleService } from '../role.service';
import { InvitationHttpService } from './invitation-http.service';
import { InvitationRefreshService } from './invitation-refresh.service';
import { Invitation, InvitationStatus } from './records';
import { restTimeOf } from './rest-time';

/** The window in which the user joins organisations, or declines. */
@Component({
  selector: 'app-invitation',
  imports: [AsyncPipe, DictValuePipe, IonButton, ThrottleClickDirective],
  templateUrl: './invitation.component.html',
  styleUrl: './invitation.component.scss',
  host: { class: 'mvr-overlay' },
})
export class InvitationComponent {
  private readonly logger = getLogger('InvitationComponent');
  private readonly http = inject(InvitationHttpService);
  private readonly refresh = inject(InvitationRefreshService);
  private readonly roles = inject(RoleService);
  private readonly auth = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly closeWindow = injectCloseWindow();

  readonly invitations = input.required<readonly Invitation[]>();
  /** False where the user can't go on without an answer. */
  readonly fromTab = input(true);

  protected readonly list = linkedSignal(() => this.invitations());
  protected readonly currentIndex = signal(0);
  protected readonly currentInvitation = computed(() => this.list()[this.currentIndex()]);
  protected readonly restDate = computed(() => restTimeOf(this.currentInvitation()));
  protected readonly isBusy = signal(false);
  private readonly hasFailed = signal(false);
  private readonly isAnswered = computed(() => this.list().every(({ status }) => status !== 'Pending'));
  /** An invitation that the gateway no longer takes an answer for must not hold the user. */
  protected readonly canClose = computed(() => this.fromTab() || this.hasFailed() || this.isAnswered());
  private acceptedId?: string;

  constructor() {
    closeOnBackButton(this.canClose, () => this.close());
  }

  protected close(): void {
    void this.closeWindow();
  }

  protected accept(): void {
    const { invitationCode, inviteeEmployeeInfoDto } = this.currentInvitation();
    this.send(this.http.acceptInvitations({ invitationCode }), 'accept', () => {
      this.acceptedId = inviteeEmployeeInfoDto?.employeeId ?? this.acceptedId;
      this.handleResult('已接受邀请', invitationCode, 'Accepted');
    });
  }

  protected refuse(): void {
    const { invitationCode } = this.currentInvitation();
    this.send(this.http.refuseInvitations({ invitationCode }), 'reject', () =>
      this.handleResult('已拒绝邀请', invitationCode, 'Refused'),
    );
  }

  private send(request: Observable<unknown>, tag: string, done: () => void): void {
    if (this.isBusy()) return;
    this.isBusy.set(true);
    request.pipe(finalize(() => this.isBusy.set(false))).subscribe({
      next: done,
      error: (error: unknown) => {
        this.hasFailed.set(true);
        BusinessErrorHandler.handleError(error, tag, this.logger);
      },
    });
  }

  /** The user may have turned to another invitation meanwhile. */
  private handleResult(text: string, answered: string, status: InvitationStatus): void {
    this.list.update(list =>
      list.map(item => (item.invitationCode === answered ? { ...item, status } : item)),
    );
    this.logger.debug(text);
    this.refresh.refreshInvitations();
    if (!this.isAnswered()) return;
    this.checkShouldSwitch();
    setTimeout(() => void this.closeWindow(true), 1000);
  }

  /** The identity in use may have gone, or there was none that the account still has. */
  private checkShouldSwitch(): void {
    forkJoin([
      // Who has no employee yet gets one after this window.
      this.auth.loginUserInfo.pipe(take(1), takeUntilDestroyed(this.destroyRef)),
      this.roles.queryAllRoles(),
    ])
      .pipe(
        switchMap(([user, roles]) => {
          if (!roles.length || roles.some(({ employeeId }) => employeeId === user.id)) return EMPTY;
          return this.roles
            .chooseEmployeeRole(this.acceptedId ?? roles[0].employeeId)
            .pipe(finalize(() => void this.closeWindow(true)));
        }),
      )
      .subscribe();
  }
}
