import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

const base = '/front/v1/account/tmc/';

export interface ModifyMobileRequest {
  verificationCode: string;
  newMobile: string;
  /** Whether the employee records of the account get the new mobile number, too. */
  synchronizeModifyEmployeeMobile: boolean;
}
export interface ModifyMobileResult {
  /**
   * Organisations in which a colleague already has the new mobile number: the user's employee record there
   * keeps the old one.
   */
  failedCorpNames?: string[] | null;
}

@Injectable({ providedIn: 'root' })
export class AccountModifyMobileHttpService {
  /** Fails if the account can't use this mobile number. */
  readonly checkMobileModifiable = endpointWith(`${base}checkMobileModifiable?newMobile=`);
  readonly modifyMobile = endpoint<ModifyMobileResult | null, ModifyMobileRequest>(`${base}modifyMobile`);
}
