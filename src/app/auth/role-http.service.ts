import { Injectable } from '@angular/core';
import type { CorpType } from '@app/core/constants';
import { endpoint, endpointGet } from '@app/core/http/endpoint';

/** One of the identities that an account can act under. */
export interface EmployeeRole {
  employeeId: string;
  corpType: CorpType;
  corpName: string;
  name: string;
  /** Masked. */
  mobile: string;
  mobileCiphertext: string;
  /** True for the identity in use. */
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
