import { Injectable } from '@angular/core';
import type { ApprovalSheet } from '@app/approval/records';
import { endpoint } from '@app/core/http/endpoint';

const base = '/front/v1/employee/';

/** The travel approval that a link login brings along. */
export interface EmployeeLoginInfo {
  approval?: ApprovalSheet;
}

@Injectable({ providedIn: 'root' })
export class EmployeeLoginHttpService {
  readonly checkAuthentication = endpoint(`${base}checkAuthentication`);
  readonly logout = endpoint(`${base}logout`);
  readonly queryEmployeeLoginInfo = endpoint<EmployeeLoginInfo>(`${base}queryEmployeeLoginInfo`);
}
