import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  of,
  shareReplay,
  switchMap,
  take,
  throwError,
} from 'rxjs';
import { EmployeeLoginHttpService, EmployeeLoginInfo } from '@app/auth/employee-login-http.service';
import type { BizType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { type AppError, isRefusal } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange, takeUntilUserChange } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { PassengerNameUtils } from '@app/shared/format/names/passenger-name-utils';

/** A traveller in the travel approval of a link login, with the fields that booking forms need. */
export interface SheetTraveller extends TravelEmployee {
  employeeId: string;
  approvalNo: string;
  approvalId: string;
  docNo?: string;
  docType?: string;
}

const notATravellerCode = 1;

/**
 * Loads the travel approval that the gateway holds for a session opened by a link. Search forms, bookings and
 * traveller lists all use this service, so that they get the same response.
 */
@Injectable({ providedIn: 'root' })
export class EmployeeLoginInfoService {
  private readonly http = inject(EmployeeLoginHttpService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly policy = inject(CorpPolicyService);
  private readonly alert = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly takeUntilUserChange = takeUntilUserChange();
  private login$?: Observable<EmployeeLoginInfo | null>;

  constructor() {
    onUserChange(() => this.clearCacheInfo());
  }

  /**
   * Emits the travel approval of the link login for this product, or null if there is none. Without
   * `bizType`, the approval may be for any product. Fails if the gateway can't be reached or the travel
   * policy couldn't be loaded. Without the policy, the app doesn't know whether the organisation uses travel
   * approvals for this product.
   */
  getInfo(bizType?: BizType, refresh = false): Observable<EmployeeLoginInfo | null> {
    return defer(() => {
      if (refresh) this.clearCacheInfo();
      return forkJoin([
        (this.login$ ??= this.query()),
        bizType ? this.policy.checkApprovalEnabled([bizType]).pipe(take(1)) : of(true),
      ]);
    }).pipe(
      map(([info, isEnabled]) => {
        if (!info || !isUsable(info, bizType)) return null;
        if (!isEnabled && this.policy.isLost()) throw new Error('差旅政策加载失败，请重试');
        return isEnabled ? info : null;
      }),
    );
  }

  clearCacheInfo(): void {
    this.login$ = undefined;
  }

  handleError(error: AppError): void {
    if (error.code !== notATravellerCode) return;
    // The alert opens 1.5 seconds later: the next page is about to open, and that would close the alert.
    setTimeout(
      () =>
        void this.alert.showAlertWithSingleButton({
          title: '温馨提示',
          message: '您不在审批单出差人员中，如需代订，请联系差旅管理员设置权限！',
        }),
      1500,
    );
  }

  getAvailableEmployeeIds(
    info: EmployeeLoginInfo | null | undefined,
    ignoreIds: readonly string[] = [],
    max = 100,
  ): string[] {
    return (info?.approval?.travellers ?? [])
      .map(({ employeeId }) => employeeId)
      .filter(id => !ignoreIds.includes(id))
      .slice(0, max);
  }

  /** Emits the travellers of the travel approval. If it names none, it is for the signed-in user. */
  getEmployeeListInApprovalSheet(
    info: EmployeeLoginInfo | null | undefined,
    ignoreIds: readonly string[] = [],
    max = 100,
  ): Observable<SheetTraveller[]> {
    const approval = info?.approval;
    if (!approval) return of([]);
    return this.auth.loginUserInfo.pipe(
      take(1),
      switchMap(({ id }) => {
        const travellers = approval.travellers?.length ? approval.travellers : [{ employeeId: id }];
        const ids = this.getAvailableEmployeeIds({ approval: { ...approval, travellers } }, ignoreIds, max);
        return ids.length ? this.getEmployees(ids, approval.approvalNo) : of([]);
      }),
    );
  }

  getEmployees(ids: readonly string[], approvalNo: string): Observable<SheetTraveller[]> {
    return this.employees.getEmployeeListForTravelInfo([...ids]).pipe(
      map(employees =>
        (employees ?? []).map(employee => {
          const doc = PassengerNameUtils.getDefaultDoc(employee);
          return {
            ...employee,
            employeeId: employee.id,
            approvalNo,
            approvalId: approvalNo,
            docNo: doc?.docNo,
            docType: doc?.docType,
          };
        }),
      ),
    );
  }

  /**
   * Loads the travel approval of the link login, once for each login. If the gateway refuses the request, there is
   * none. After any other error, the next caller retries.
   */
  private query(): Observable<EmployeeLoginInfo | null> {
    return this.http.queryEmployeeLoginInfo().pipe(
      this.takeUntilUserChange(),
      catchError((error: unknown) => {
        if (!isRefusal(error)) return throwError(() => error);
        this.handleError(error);
        return of(null);
      }),
      defaultIfEmpty(null),
      shareReplay(1),
    );
  }
}

function isUsable({ approval }: EmployeeLoginInfo, bizType?: BizType): boolean {
  return (
    !!approval?.approvalNo &&
    !!approval.routes?.some(({ allowedProductTypes }) => !bizType || allowedProductTypes?.includes(bizType))
  );
}
