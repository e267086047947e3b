import { Injectable } from '@angular/core';
import type { ApprovalSheet } from '@app/approval/records';
import { endpoint } from '@app/core/http/endpoint';

const base = '/front/v1/employee/';

/** Data of a session that a login link has started: the travel approval for which the user books. */
export interface EmployeeLoginInfo {
  approval?: ApprovalSheet;
}

@Injectable({ providedIn: 'root' })
export class EmployeeLoginHttpService {
  readonly logout = endpoint(`${base}logout`);
  readonly queryEmployeeLoginInfo = endpoint<EmployeeLoginInfo>(`${base}queryEmployeeLoginInfo`);

  // Not used by the app, but offered by the gateway:
  readonly checkAuthentication = endpoint(`${base}checkAuthentication`);
}
