import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

const base = '/front/v1/account/tmc/';

export interface ModifyMobileRequest {
  verificationCode: string;
  newMobile: string;
  /** Whether the employees of the account get the new number, too. */
  synchronizeModifyEmployeeMobile: boolean;
}
export interface ModifyMobileResult {
  /** Organisations in which a colleague already has the number: the employee there keeps the old one. */
  failedCorpNames?: string[] | null;
}

@Injectable({ providedIn: 'root' })
export class AccountModifyMobileHttpService {
  /** Fails if the account can't use this number. */
  readonly checkMobileModifiable = endpointWith(`${base}checkMobileModifiable?newMobile=`);
  readonly modifyMobile = endpoint<ModifyMobileResult | null, ModifyMobileRequest>(`${base}modifyMobile`);
}
