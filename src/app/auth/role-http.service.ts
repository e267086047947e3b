import { Injectable } from '@angular/core';
import type { CorpType } from '@app/core/constants';
import { endpoint, endpointGet } from '@app/core/http/endpoint';

/** An identity of the account: the employee of an organisation, or a personal membership. */
export interface EmployeeRole {
  employeeId: string;
  corpType: CorpType;
  corpName: string;
  name: string;
  /** The mobile number with hidden digits. `mobileCiphertext` serves to reveal them. */
  mobile: string;
  mobileCiphertext: string;
  /** True for the current identity: the one that the user chose last. */
  chosenLastTime: boolean;
}

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class RoleHttpService {
  readonly chooseEmployeeRole = endpoint<{ token: string }, { employeeId: string }>(
    `${base}chooseEmployeeRole`,
  );
  readonly getEmployeeRoles = endpointGet<EmployeeRole[] | undefined>(`${base}getEmployeeRoles`);
}
