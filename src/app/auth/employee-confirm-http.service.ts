import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Employee data that a user has corrected and confirmed after signing in through the office app DingTalk. */
export interface EmployeePerfectRequest {
  employeeId: string;
  surnameEn: string;
  givenNameEn: string;
  mobile: string;
  email: string;
  docType: string;
  docNo: string;
  gender: string;
  /** Birthday, "YYYY-MM-DD" or empty. `expiredDate` has the same format. */
  birthday: string;
  expiredDate: string;
}

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class EmployeeConfirmHttpService {
  readonly confirmImmediately = endpoint(`${base}guideConfirmImmediately`);
  readonly confirmForDing = endpoint<unknown, EmployeePerfectRequest>(`${base}guideConfirmForDing`);
}
