import { Injectable, inject } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  Observable,
  catchError,
  defer,
  filter,
  finalize,
  from,
  map,
  merge,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange, takeUntilUserChange } from '@app/core/session/user-state';
import { EmployeeRole, RoleHttpService } from './role-http.service';

const markChosen = (roles: EmployeeRole[], id?: string): EmployeeRole[] =>
  roles.map(role => ({ ...role, chosenLastTime: role.employeeId === id }));

/**
 * Loads the identities of the signed-in account (organisations and memberships), and switches between them.
 */
@Injectable({ providedIn: 'root' })
export class RoleService {
  private readonly http = inject(RoleHttpService);
  private readonly auth = inject(AuthService);
  private readonly untilNextIdentity = takeUntilUserChange();
  private readonly untilNextAccount = takeUntilUserChange('account');
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('RoleService');

  private isSwitching = false;
  private readonly roles = new BehaviorSubject<EmployeeRole[] | undefined>(undefined);
  readonly allRoles$: Observable<EmployeeRole[]> = this.roles.pipe(filter(roles => !!roles));

  constructor() {
    onUserChange(() => {
      // Another account has signed in. Open pages get an empty list, so that they no longer show the old
      // identities. After `undefined`, new subscribers wait until the new list has loaded.
      if (this.roles.value) this.roles.next([]);
      this.roles.next(undefined);
    }, 'account');
  }

  getAllRoles(): Observable<EmployeeRole[]> {
    return this.allRoles$;
  }

  canSwitchRole(): Observable<boolean> {
    return this.allRoles$.pipe(map(roles => roles.length > 1));
  }

  /** Loads the identities from the gateway. Completes without a value if that fails. */
  queryAllRoles(): Observable<EmployeeRole[]> {
    return this.http.getEmployeeRoles().pipe(
      switchMap(roles => this.markIdentityInUse(roles ?? [])),
      // If the user switches the identity meanwhile, drop the response, which marks the old identity as the
      // one in use.
      this.untilNextIdentity(),
      tap(roles => this.roles.next(roles)),
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'getEmployeeRoles', this.logger);
        return EMPTY;
      }),
    );
  }

  /**
   * Switches to another identity. Emits true once the app uses it; completes without a value if that fails.
   */
  chooseEmployeeRole(employeeId: string): Observable<boolean> {
    return defer(() => {
      // Ignore a second choice while a switch is running. The loading overlay may not have appeared yet.
      if (this.isSwitching) return EMPTY;
      this.isSwitching = true;
      return this.switchTo(employeeId).pipe(finalize(() => (this.isSwitching = false)));
    });
  }

  private switchTo(employeeId: string): Observable<boolean> {
    return from(this.loading.show({ message: '正在切换身份，请稍后' })).pipe(
      switchMap(overlay =>
        this.http.chooseEmployeeRole({ employeeId }).pipe(
          switchMap(({ token }) => this.auth.refreshEmployeeInfo(employeeId, token)),
          tap(() => {
            this.updateCheckedStatus(employeeId);
            // Overlay and toast share the middle of the screen: show the toast after the overlay has closed.
            void overlay
              .dismiss()
              .then(() => this.toast.show({ message: '身份切换成功!', position: 'middle' }));
          }),
          this.untilNextAccount(),
          finalize(() => void overlay.dismiss()),
        ),
      ),
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'chooseEmployeeRole', this.logger);
        return EMPTY;
      }),
    );
  }

  /**
   * Returns the identities with a mark at the one that the app uses. The gateway may have marked another one:
   * if its response to a switch was lost, the app still uses the old identity.
   */
  private markIdentityInUse(roles: EmployeeRole[]): Observable<EmployeeRole[]> {
    return merge(this.auth.loginUserInfo, of(undefined)).pipe(
      take(1),
      map(user =>
        roles.some(({ employeeId }) => employeeId === user?.id) ? markChosen(roles, user?.id) : roles,
      ),
    );
  }

  private updateCheckedStatus(employeeId: string): void {
    this.roles.next(this.roles.value && markChosen(this.roles.value, employeeId));
  }
}
