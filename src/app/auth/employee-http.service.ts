/*
 * Declares the gateway's employee requests as fields, each made by `endpoint` from a path under a
 * common base. Callers call the field like a method, as the DingTalk form page does with
 * `getEmployeeInfo()`.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { LoginUser } from '@app/core/session/records';

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class EmployeeHttpService {
  readonly getEmployeeInfo = endpoint<LoginUser>(`${base}getEmployeeInfo`);

  // Not used by the app, but offered by the gateway:
  readonly getFutureRoute = endpoint(`${base}getFutureRoute`);
  readonly getMenuResources = endpoint(`${base}getMenuResources`);
  readonly updateEmployeeBySelf = endpoint(`${base}updateEmployeeBySelf`);
  readonly updateEmployeeDocBySelf = endpoint(`${base}updateEmployeeDocBySelf`);
  /**
   * The path ends in another name than the field, so search for both when you trace this request.
   */
  readonly updateSKEmployeeBySelf = endpoint(`${base}updateSKEmployeeBaseInfo`);
  readonly changePasswordOnline = endpoint(`${base}changePasswordOnline`);
  readonly modifyInitialPassword = endpoint(`${base}modifyInitialPassword`);
  /**
   * Here too the path differs: it names a check that also sends a verification code.
   */
  readonly resetIdentityCheck = endpoint(`${base}preCheckAndSendVerifyCodeForIdentityReset`);
  readonly sendVerifyCodeToNewIdentity = endpoint(`${base}sendVerifyCodeToNewIdentity`);
  readonly verifyNewIdentity = endpoint(`${base}verifyNewIdentity`);
  readonly verifyOriginIdentity = endpoint(`${base}verifyOriginIdentity`);
}
