import { Injectable, inject } from '@angular/core';
import {
  BehaviorSubject,
  Observable,
  catchError,
  combineLatest,
  defaultIfEmpty,
  defer,
  map,
  of,
  take,
  tap,
} from 'rxjs';
import { EmployeeLoginHttpService, EmployeeLoginInfo } from '@app/auth/employee-login-http.service';
import type { BizType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { isRefusal } from '@app/core/http/app-error';
import { forgetWithUser, untilNextUser } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { CorpPolicyService } from '@app/policy/corp-policy.service';

/** A traveller of the sheet, as fill orders take them. */
export interface SheetTraveller extends TravelEmployee {
  employeeId: string;
  approvalNo: string;
  approvalId: string;
  docNo?: string;
  docType?: string;
}

const notInSheet = 1;

/** The travel application that the gateway holds for a session opened by a link. */
@Injectable({ providedIn: 'root' })
export class EmployeeLoginInfoService {
  private readonly http = inject(EmployeeLoginHttpService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly policy = inject(CorpPolicyService);
  private readonly alert = inject(AlertService);
  private readonly untilNextUser = untilNextUser();

  private readonly published = new BehaviorSubject<EmployeeLoginInfo | null>(null);
  private cached?: EmployeeLoginInfo;
  private hasFailed = false;

  constructor() {
    forgetWithUser(() => {
      this.hasFailed = false;
      this.clearCacheInfo();
    });
  }

  /** Yields null unless there is a sheet that may be used for the product, or for any without one. */
  getInfo(bizType?: BizType, refresh = false): Observable<EmployeeLoginInfo | null> {
    return defer(() =>
      combineLatest([
        !this.hasFailed && (!this.cached || refresh) ? this.query() : this.published,
        bizType ? this.policy.checkApprovalEnabled([bizType]).pipe(take(1)) : of(true),
      ]),
    ).pipe(map(([info, isEnabled]) => (isEnabled && info && isUsable(info, bizType) ? info : null)));
  }

  clearCacheInfo(): void {
    this.cached = undefined;
    this.published.next(null);
  }

  handleError(error: unknown): void {
    if (!isRefusal(error)) return;
    // A refusal stands; whatever else went wrong may go well the next time.
    this.hasFailed = true;
    if (error.code !== notInSheet) return;
    // The page that is about to open would close an alert shown at once.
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

  getEmployeeListInApprovalSheet(
    info: EmployeeLoginInfo | null | undefined,
    ignoreIds: readonly string[] = [],
    max = 100,
  ): Observable<SheetTraveller[]> {
    const ids = this.getAvailableEmployeeIds(info, ignoreIds, max);
    return ids.length ? this.getEmployees(ids, info?.approval?.approvalNo ?? '') : of([]);
  }

  getEmployees(ids: readonly string[], approvalNo: string): Observable<SheetTraveller[]> {
    return this.employees.getEmployeeListForTravelInfo([...ids]).pipe(
      map(employees =>
        (employees ?? []).map(employee => {
          const doc = employee.employeeDocs?.find(({ docType }) => /^(IdCard|Passport)$/.test(docType));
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

  private query(): Observable<EmployeeLoginInfo | null> {
    return this.http.queryEmployeeLoginInfo().pipe(
      this.untilNextUser(),
      tap(info => {
        this.cached = info;
        this.hasFailed = false;
        this.published.next(info);
      }),
      catchError((error: unknown) => {
        this.handleError(error);
        return of(null);
      }),
      defaultIfEmpty(null),
    );
  }
}

function isUsable({ approval }: EmployeeLoginInfo, bizType?: BizType): boolean {
  return (
    !!approval?.approvalNo &&
    !!approval.routes?.some(({ allowedProductTypes }) => !bizType || allowedProductTypes?.includes(bizType))
  );
}
