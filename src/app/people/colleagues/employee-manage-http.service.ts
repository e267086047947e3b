/*
 * Declares the requests about employees as fields, each built once from a path, an answer type and
 * an HTTP client. A factory function produces the common requests for a given client, and two
 * injectable services extend its result, one with the plain client and one with the client that
 * has loading built in. Callers choose the behaviour by choosing the service. Each service adds
 * requests of its own, and several answers pass through a normalizing wrapper before the caller
 * sees them.
 */
import { Injectable, Type, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, ApiHttpClientWithLoading, type RequestExtras } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AddEmployeeRequest, EmployeePage, EmployeePageQuery, TravelEmployee } from '../records';
import { withNormalizedResponse } from '../normalize-record';

/**
 * Ends with a slash, because the request names are appended directly: "addEmployee" gives
 * /front/v1/employee/addEmployee.
 */
const base = '/front/v1/employee/';

/**
 * Returns a class with the requests about employees. The two classes below send them through different HTTP
 * clients.
 */
function employeeManagement(client: Type<ApiHttpClient>) {
  // The client comes from the enclosing call, so a request declared with this helper can't end up
  // on the other service's client.
  const post = <Answer, Body = unknown>(name: string) => endpoint<Answer, Body>(base + name, { client });
  // The URL ends right after "employeeId=", so the id belongs at its end. For "deleteEmployee" it
  // is /front/v1/employee/deleteEmployee?employeeId= followed by the id.
  const postFor = <Answer>(name: string) =>
    endpointWith<Answer>(`${base}${name}?employeeId=`, '', { client });

  // Each call of the function creates a separate class, so the two services have no common base
  // class or shared state. The field below calls inject, so instances have to be created by
  // Angular's injector or in an injection context.
  return class {
    private readonly http = inject(client);

    readonly getEmployeeForTravelInfo = withNormalizedResponse(
      postFor<TravelEmployee>('getEmployeeForTravelInfo'),
    );
    /**
     * Takes a list of strings as the request body and answers with a list of employees, while the
     * request above is for a single id in the URL.
     */
    readonly getEmployeeListForTravelInfo = withNormalizedResponse(
      post<TravelEmployee[], string[]>('getEmployeeListForTravelInfo'),
    );
    readonly getFrequentEmployee = withNormalizedResponse(post<TravelEmployee[]>('getFrequentEmployee'));
    /** Emits the new employee's id, as `addEmployeeWithoutCheck` does. */
    readonly addEmployee = post<string, AddEmployeeRequest>('addEmployee');
    /**
     * Takes the same request as addEmployee and also emits an id, so the two are interchangeable
     * for the type checker. The page for new colleagues logs its saving under this name.
     */
    readonly addEmployeeWithoutCheck = post<string, AddEmployeeRequest>('addEmployeeWithoutCheck');

    // Not used by the app, but offered by the gateway:
    readonly changeEmployeeRank = post('changeEmployeeRank');
    readonly deleteEmployee = postFor('deleteEmployee');
    readonly getAddEmployeePermission = post('getAddEmployeePermission');
    readonly getEmployeeForManagerUpdate = postFor('getEmployeeForManagerUpdate');
    readonly getEmployeeInfoForPagination = post('getEmployeeInfoForPagination');
    readonly getEmployeeInfoWithRolePagination = post('getEmployeeInfoWithRolePagination');
    readonly importEmployeeFromExcel = post('importEmployeeFromExcel');
    readonly searchEmployeeWithRank = post('searchEmployeeWithRank');
    readonly sendOnlineNotify = post('sendOnlineNotify');
    /**
     * The name in the URL differs from the field name: the gateway path has "Is" before "Enable".
     */
    readonly setEmployeeEnable = post('setEmployeeIsEnable');
    readonly setEmployeeIsGreenChannel = post('setEmployeeIsGreenChannel');
    readonly updateEmployeeByManager = post('updateEmployeeByManager');
    readonly updateEmployeeCreditConfig = post('updateEmployeeCreditConfig');

    getEmployeeImportResultExcel(
      failedRecordExcelPath: string,
      ...extras: RequestExtras
    ): Observable<unknown> {
      // The path is a query value and may contain characters with a meaning in URLs. For example,
      // "a/b&c.xlsx" becomes "a%2Fb%26c.xlsx"; unencoded, the value would end at the "&".
      const path = encodeURIComponent(failedRecordExcelPath);
      return this.http.get(`${base}getEmployeeImportResultExcel?failedRecordExcelPath=${path}`, ...extras);
    }
  };
}

/**
 * The additional requests below name no client, so they use the default of endpoint and
 * endpointWith. The inherited ones are given ApiHttpClient explicitly.
 */
@Injectable({ providedIn: 'root' })
export class EmployeeManageHttpService extends employeeManagement(ApiHttpClient) {
  /** Emits only employees for whom the user may book. */
  readonly getEmployeeSimpleInfoPageWithBookingPermission = withNormalizedResponse(
    endpoint<EmployeePage, EmployeePageQuery>(`${base}getEmployeeSimpleInfoPageWithBookingPermission`),
  );

  // Not used by the app, but offered by the gateway:
  readonly disableAllEmployeesCanBookingForOthers = endpoint(`${base}disableAllEmployeesCanBookingForOthers`);
  readonly employeeRegisterApproval = endpoint(`${base}employeeRegisterApproval`);
  readonly enableAllEmployeesCanBookingForOthers = endpoint(`${base}enableAllEmployeesCanBookingForOthers`);
  /**
   * Has no employee id in its URL, unlike the request of the same name in the service below. That
   * is why each service declares its own instead of inheriting it.
   */
  readonly getEmployeeConfigCore = endpoint(`${base}getEmployeeConfigCore`);
  readonly getEmployeeDetail = endpointWith(`${base}getEmployeeDetail?employeeId=`);
  readonly getEmployeeInfoForPaginationForManage = endpoint(`${base}getEmployeeInfoForPaginationForManage`);
}

/** For government pages and the passenger editor of international flights. */
@Injectable({ providedIn: 'root' })
export class GpEmployeeManageHttpService extends employeeManagement(ApiHttpClientWithLoading) {
  // Not used by the app, but offered by the gateway:
  readonly getEmployeeConfigCore = endpointWith(`${base}getEmployeeConfigCore?employeeId=`, '', {
    client: ApiHttpClientWithLoading,
  });
}
