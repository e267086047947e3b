import { AsyncPipe } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { EMPTY, Observable, catchError, finalize, forkJoin, map, of, switchMap, take, tap } from 'rxjs';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { notifyAppearance } from '@app/core/feedback/early-taps';
import { AppError, mayHaveSucceeded } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DocNoPipe } from '@app/shared/format/pipes/doc-no.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { RoleService } from '../role.service';
import { InvitationHttpService } from './invitation-http.service';
import { InvitationRefreshService } from './invitation-refresh.service';
import { Invitation, InvitationStatus } from './records';
import { restTimeOf } from './rest-time';

/**
 * For this many milliseconds, the modal takes no taps. It can open by itself, just as the user taps the page,
 * takes 200 for it, and its text can't be read within the next second.
 */
const unreadMs = 1200;

/** Modal in which the user accepts or refuses invitations to join an organisation. */
@Component({
  selector: 'app-invitation',
  imports: [AsyncPipe, DictValuePipe, DocNoPipe, IonButton, ThrottleClickDirective],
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
  /** True if the modal opens over a page of the tab bar. The user can then close it without an answer. */
  readonly fromTab = input(true);

  protected readonly list = linkedSignal(() => this.invitations());
  protected readonly currentIndex = signal(0);
  protected readonly currentInvitation = computed(() => this.list()[this.currentIndex()]);
  protected readonly restDate = computed(() => restTimeOf(this.currentInvitation()));
  protected readonly isBusy = signal(false);
  private readonly hasFailed = signal(false);
  private readonly isAnswered = computed(() => this.list().every(({ status }) => status !== 'Pending'));
  /**
   * The user can also close the modal after a failed request. Otherwise an invitation that the gateway can't
   * process would block the app.
   */
  protected readonly canClose = computed(() => this.fromTab() || this.hasFailed() || this.isAnswered());
  private acceptedId?: string;

  constructor() {
    notifyAppearance(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement, unreadMs);
    closeOnBackButton(this.canClose, () => this.close());
    const modal = inject(IonModalToken, { optional: true });
    effect(() => {
      if (modal) modal.backdropDismiss = this.fromTab();
    });
  }

  protected close(): void {
    void this.closeWindow();
  }

  protected accept(): void {
    this.send(this.http.acceptInvitations, 'Accepted');
  }

  protected refuse(): void {
    this.send(this.http.refuseInvitations, 'Refused');
  }

  private send(answer: InvitationHttpService['acceptInvitations'], wanted: InvitationStatus): void {
    if (this.isBusy()) return;
    this.isBusy.set(true);
    const invitation = this.currentInvitation();
    const { invitationCode } = invitation;
    answer({ invitationCode }, undefined, skipErrorPopup())
      .pipe(
        map(() => wanted),
        catchError((error: unknown) => this.verifyOutcome(error, invitationCode, wanted)),
        finalize(() => this.isBusy.set(false)),
      )
      .subscribe(status => {
        if (status === 'Pending') this.hasFailed.set(true);
        else this.handleResult(invitation, status);
      });
  }

  /**
   * Called when the request with the user's answer has failed. The gateway may have received it, so load the
   * invitation's current status.
   */
  private verifyOutcome(
    error: unknown,
    invitationCode: string,
    wanted: InvitationStatus,
  ): Observable<InvitationStatus> {
    return this.http.fetchInvitation({ invitationCode }, undefined, skipErrorPopup('all')).pipe(
      map(({ status }) => status),
      catchError(() => of(InvitationStatus.Pending)),
      tap(status => {
        if (status === wanted) return;
        if (error instanceof AppError && mayHaveSucceeded(error)) void error.presentAlert();
        else
          BusinessErrorHandler.handleError(error, wanted === 'Accepted' ? 'accept' : 'reject', this.logger);
      }),
    );
  }

  /** Updates the answered invitation, found by its code: the user may be looking at another one by now. */
  private handleResult(
    { invitationCode, inviteeEmployeeInfoDto }: Invitation,
    status: InvitationStatus,
  ): void {
    if (status === 'Accepted') this.acceptedId = inviteeEmployeeInfoDto?.employeeId ?? this.acceptedId;
    this.list.update(list =>
      list.map(item => (item.invitationCode === invitationCode ? { ...item, status } : item)),
    );
    this.logger.debug(status === 'Accepted' ? '已接受邀请' : '已拒绝邀请');
    this.refresh.refreshInvitations();
    if (!this.isAnswered()) return;
    this.checkShouldSwitch();
    setTimeout(() => void this.closeWindow(true), 1000);
  }

  /**
   * If the identity that the user is signed in with no longer exists, switches to the one in the organisation
   * whose invitation they have just accepted.
   */
  private checkShouldSwitch(): void {
    forkJoin([
      // `loginUserInfo` emits nothing if the account had no identity before this invitation. Then nothing is
      // switched here: `InvitationProcessService` chooses the identity.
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
