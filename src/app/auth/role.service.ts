import { Injectable, inject } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  Observable,
  TimeoutError,
  catchError,
  concat,
  defer,
  filter,
  finalize,
  from,
  ignoreElements,
  map,
  merge,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  throwError,
  timeout,
  timer,
} from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange, takeUntilUserChange } from '@app/core/session/user-state';
import { EmployeeRole, RoleHttpService } from './role-http.service';

/** The switch covers the whole app: on a dead line the user gets it back within 15 seconds, all in all. */
const switchLimit = 10_000;
const reloadLimit = 5000;

const markChosen = (roles: EmployeeRole[], id?: string): EmployeeRole[] =>
  roles.map(role => ({ ...role, chosenLastTime: role.employeeId === id }));

/** The identities of the signed-in account, and the way from one to another. */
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
      // Who listens now drops the last account's roles; who comes later waits for the next list.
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

  /** Yields the fresh list, or nothing when it could not be had. */
  queryAllRoles(isErrorShown = true): Observable<EmployeeRole[]> {
    return this.http.getEmployeeRoles().pipe(
      switchMap(roles => this.markIdentityInUse(roles ?? [])),
      // A list asked for before a switch would still mark the identity that was left.
      this.untilNextIdentity(),
      tap(roles => this.roles.next(roles)),
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'getEmployeeRoles', this.logger, isErrorShown);
        return EMPTY;
      }),
    );
  }

  /** Yields true once the app shows the chosen identity; completes without a value when it stays with the old. */
  chooseEmployeeRole(employeeId: string): Observable<boolean> {
    return defer(() => {
      // The cover takes a moment to come, and of two switches the slower one would win.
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
          timeout({ first: switchLimit }),
          catchError((error: unknown) => this.reloadAfter(error)),
          tap(() => {
            this.updateCheckedStatus(employeeId);
            // Both stand in the middle of the screen.
            void overlay
              .dismiss()
              .then(() => this.toast.show({ message: '身份切换成功!', position: 'middle' }));
          }),
          this.untilNextAccount(),
          finalize(() => void overlay.dismiss()),
        ),
      ),
      catchError((error: unknown) => {
        if (error instanceof TimeoutError) void this.toast.show({ message: '请求超时，身份未切换' });
        BusinessErrorHandler.handleError(error, 'chooseEmployeeRole', this.logger);
        return EMPTY;
      }),
    );
  }

  /** Without an answer nobody knows what the gateway has done: the roles come anew before the user goes on. */
  private reloadAfter(error: unknown): Observable<never> {
    const reload = mayHaveSucceeded(error)
      ? this.queryAllRoles(false).pipe(takeUntil(timer(reloadLimit)))
      : EMPTY;
    return concat(
      reload.pipe(ignoreElements()),
      throwError(() => error),
    );
  }

  /** The gateway marks the identity chosen last, which the app may never have heard of. */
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
