import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import {
  ApiHttpClient,
  ApiHttpClientWithLoading,
  QueryParams,
  RequestOptions,
} from '@app/core/http/api-http-client';
import type { AddEmployeeRequest, EmployeePage, EmployeePageQuery, TravelEmployee } from '../records';

type Call = [body?: unknown, params?: QueryParams, options?: RequestOptions];

const base = '/front/v1/employee/';

/** What both lines ask of the employee management. */
abstract class EmployeeManageRequests {
  protected abstract readonly http: ApiHttpClient;

  readonly getEmployeeForTravelInfo = this.postFor<TravelEmployee>('getEmployeeForTravelInfo');
  readonly getEmployeeListForTravelInfo = this.post<TravelEmployee[], string[]>(
    'getEmployeeListForTravelInfo',
  );
  readonly getFrequentEmployee = this.post<TravelEmployee[]>('getFrequentEmployee');
  /** Yields the id of the new employee, like the one below. */
  readonly addEmployee = this.post<string, AddEmployeeRequest>('addEmployee');
  readonly addEmployeeWithoutCheck = this.post<string, AddEmployeeRequest>('addEmployeeWithoutCheck');
  readonly changeEmployeeRank = this.post('changeEmployeeRank');
  readonly deleteEmployee = this.postFor('deleteEmployee');
  readonly getAddEmployeePermission = this.post('getAddEmployeePermission');
  readonly getEmployeeForManagerUpdate = this.postFor('getEmployeeForManagerUpdate');
  readonly getEmployeeInfoForPagination = this.post('getEmployeeInfoForPagination');
  readonly getEmployeeInfoWithRolePagination = this.post('getEmployeeInfoWithRolePagination');
  readonly importEmployeeFromExcel = this.post('importEmployeeFromExcel');
  readonly searchEmployeeWithRank = this.post('searchEmployeeWithRank');
  readonly sendOnlineNotify = this.post('sendOnlineNotify');
  readonly setEmployeeEnable = this.post('setEmployeeIsEnable');
  readonly setEmployeeIsGreenChannel = this.post('setEmployeeIsGreenChannel');
  readonly updateEmployeeByManager = this.post('updateEmployeeByManager');
  readonly updateEmployeeCreditConfig = this.post('updateEmployeeCreditConfig');

  getEmployeeImportResultExcel(
    failedRecordExcelPath: string,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    const path = `${base}getEmployeeImportResultExcel?failedRecordExcelPath=${failedRecordExcelPath}`;
    return this.http.get(path, params, options);
  }

  protected post<Answer, Body = unknown>(name: string) {
    return (body?: Body, params?: QueryParams, options?: RequestOptions): Observable<Answer> =>
      this.http.post(base + name, body, params, options);
  }

  protected postFor<Answer>(name: string) {
    return (employeeId: string, ...call: Call): Observable<Answer> =>
      this.http.post(`${base}${name}?employeeId=${employeeId}`, ...call);
  }
}

@Injectable({ providedIn: 'root' })
export class EmployeeManageHttpService extends EmployeeManageRequests {
  protected override readonly http = inject(ApiHttpClient);

  /** The employees for whom the user may book. */
  readonly getEmployeeSimpleInfoPageWithBookingPermission = this.post<EmployeePage, EmployeePageQuery>(
    'getEmployeeSimpleInfoPageWithBookingPermission',
  );
  readonly disableAllEmployeesCanBookingForOthers = this.post('disableAllEmployeesCanBookingForOthers');
  readonly employeeRegisterApproval = this.post('employeeRegisterApproval');
  readonly enableAllEmployeesCanBookingForOthers = this.post('enableAllEmployeesCanBookingForOthers');
  readonly getEmployeeConfigCore = this.post('getEmployeeConfigCore');
  readonly getEmployeeDetail = this.postFor('getEmployeeDetail');
  readonly getEmployeeInfoForPaginationForManage = this.post('getEmployeeInfoForPaginationForManage');
}

/** The same for pages of the government line that show whether a request is running. */
@Injectable({ providedIn: 'root' })
export class GpEmployeeManageHttpService extends EmployeeManageRequests {
  protected override readonly http = inject(ApiHttpClientWithLoading);

  readonly getEmployeeConfigCore = this.postFor('getEmployeeConfigCore');
}
