import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** The employee's data that confirm the match with the DingTalk directory. */
export interface EmployeePerfectRequest {
  employeeId: string;
  surnameEn: string;
  givenNameEn: string;
  mobile: string;
  email: string;
  docType: string;
  docNo: string;
  gender: string;
  /** "YYYY-MM-DD" or empty, like `expiredDate`. */
  birthday: string;
  expiredDate: string;
}

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class EmployeeConfirmHttpService {
  readonly confirmImmediately = endpoint(`${base}guideConfirmImmediately`);
  readonly confirmForDing = endpoint<unknown, EmployeePerfectRequest>(`${base}guideConfirmForDing`);
}
