import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { EmployeeBookingConfig } from '@app/core/session/records';
import type { CorpBookingSetting } from './records';

const base = '/front/v1/policy/travelPolicy/';

/** What the organisation and the employee may do when they book. */
@Injectable({ providedIn: 'root' })
export class PolicyExecuteQueryHttpService {
  readonly getCorpBookingSetting = endpointWith<CorpBookingSetting>(`${base}getCorpBookingSetting?bizType=`);
  readonly getEmployeeBookingConfig = endpoint<EmployeeBookingConfig>(`${base}getEmployeeBookingConfig`);
  readonly getCorpEmployeeManageSetting = endpoint(`${base}getCorpEmployeeManageSetting`);
}
