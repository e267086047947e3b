/*
 * Shows the user's roles and pending invitations, and lets the user switch to another role or open
 * an invitation. One reload subject drives two separate requests, which run at construction, after
 * each refresh notice and on each loadData call. The roles come from the getAllRoles stream, while
 * the result of queryAllRoles is used here only to tell whether loading has failed.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Subject, catchError, defaultIfEmpty, EMPTY, startWith, switchMap } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { InvitationComponent } from '../invitation/invitation.component';
import { InvitationHttpService } from '../invitation/invitation-http.service';
import { InvitationRefreshService } from '../invitation/invitation-refresh.service';
import type { Invitation } from '../invitation/records';
import type { EmployeeRole } from '../role-http.service';
import { RoleListComponent } from '../role-list/role-list.component';
import { RoleService } from '../role.service';

@Component({
  selector: 'app-account-switch',
  imports: [
    AsyncPipe,
    DictValuePipe,
    ErrorStatusComponent,
    IonContent,
    IonSkeletonText,
    RoleListComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './account-switch.page.html',
  styleUrl: './account-switch.page.scss',
})
export class AccountSwitchPage {
  private readonly logger = getLogger('AccountSwitchPage');
  private readonly service = inject(RoleService);
  private readonly http = inject(InvitationHttpService);
  private readonly popWindow = inject(PopWindowService);
  private readonly reload = new Subject<void>();

  /**
   * Undefined until getAllRoles has emitted, because toSignal gets no initial value.
   */
  protected readonly roles = toSignal(this.service.getAllRoles());
  protected readonly hasFailed = signal(false);
  protected readonly pendingInvitations = signal<readonly Invitation[]>([]);

  constructor() {
    inject(InvitationRefreshService)
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.reload.next());
    // startWith gives each of the two subscriptions below its own first load, without a call of
    // reload.next().
    const load$ = this.reload.pipe(startWith(undefined), takeUntilDestroyed());
    // A query that completes without a value becomes undefined and counts as a failure. An empty
    // list is truthy, so it does not.
    load$
      .pipe(switchMap(() => this.service.queryAllRoles().pipe(defaultIfEmpty(undefined))))
      .subscribe(roles => this.hasFailed.set(!roles));
    // The error is caught inside switchMap. If it reached the outer stream, that stream would end
    // and later reloads would fetch no invitations.
    load$
      .pipe(
        switchMap(() =>
          this.http.getPendingInvitations().pipe(
            catchError((error: unknown) => {
              BusinessErrorHandler.handleError(error, 'getPendingInvitations', this.logger);
              // Emits nothing, so the invitations from the last successful request stay in place.
              return EMPTY;
            }),
          ),
        ),
      )
      .subscribe(invitations => this.pendingInvitations.set(invitations ?? []));
  }

  /**
   * Resets the failure before the request starts; the response then decides it anew.
   */
  protected loadData(): void {
    this.hasFailed.set(false);
    this.reload.next();
  }

  protected choose({ employeeId, chosenLastTime }: EmployeeRole): void {
    if (!chosenLastTime) this.service.chooseEmployeeRole(employeeId).subscribe();
  }

  protected open(invitation: Invitation): void {
    // The modal opens for pending invitations only.
    if (invitation.status !== 'Pending') return;
    void this.popWindow.show({
      component: InvitationComponent,
      componentProps: { invitations: [invitation] },
    });
  }
}
