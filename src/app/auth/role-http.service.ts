import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { CorpType } from '@app/core/constants';
import { ApiHttpClient } from '@app/core/http/api-http-client';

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
  private readonly http = inject(ApiHttpClient);

  chooseEmployeeRole(body: { employeeId: string }): Observable<{ token: string }> {
    return this.http.post(`${base}chooseEmployeeRole`, body);
  }

  getEmployeeRoles(): Observable<EmployeeRole[] | undefined> {
    return this.http.get(`${base}getEmployeeRoles`);
  }
}
