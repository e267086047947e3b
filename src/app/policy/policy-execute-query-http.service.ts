import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { EmployeeBookingConfig } from '@app/core/session/records';
import type { CorpBookingSetting } from './records';

const base = '/front/v1/policy/travelPolicy/';

/** Requests the booking settings of the organisation and of the signed-in employee. */
@Injectable({ providedIn: 'root' })
export class PolicyExecuteQueryHttpService {
  readonly getCorpBookingSetting = endpointWith<CorpBookingSetting>(`${base}getCorpBookingSetting?bizType=`);
  readonly getEmployeeBookingConfig = endpoint<EmployeeBookingConfig>(`${base}getEmployeeBookingConfig`);

  // Not used by the app, but offered by the gateway:
  readonly getCorpEmployeeManageSetting = endpoint(`${base}getCorpEmployeeManageSetting`);
}
