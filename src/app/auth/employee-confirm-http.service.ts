import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

/** What an employee completes when confirming the match with the DingTalk directory. */
export interface EmployeePerfectRequest {
  employeeId: string;
  surnameEn: string;
  givenNameEn: string;
  mobile: string;
  email: string;
  docType: string;
  docNo: string;
  gender: string;
  /** "YYYY-MM-DD", or empty; so is the next one. */
  birthday: string;
  expiredDate: string;
}

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class EmployeeConfirmHttpService {
  private readonly http = inject(ApiHttpClient);

  confirmImmediately(): Observable<unknown> {
    return this.http.post(`${base}guideConfirmImmediately`);
  }

  confirmForDing(body: EmployeePerfectRequest): Observable<unknown> {
    return this.http.post(`${base}guideConfirmForDing`, body);
  }
}
