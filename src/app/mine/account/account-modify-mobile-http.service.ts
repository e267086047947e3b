import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

const base = '/front/v1/account/tmc/';

export interface ModifyMobileRequest {
  verificationCode: string;
  newMobile: string;
  /** The employees of the account get the number, too. */
  synchronizeModifyEmployeeMobile: boolean;
}
export interface ModifyMobileResult {
  /** Organisations where a colleague has the number: the employee there keeps the old one. */
  failedCorpNames?: string[] | null;
}

@Injectable({ providedIn: 'root' })
export class AccountModifyMobileHttpService {
  /** Fails when the number can't be taken. */
  readonly checkMobileModifiable = endpointWith(`${base}checkMobileModifiable?newMobile=`);
  readonly modifyMobile = endpoint<ModifyMobileResult | null, ModifyMobileRequest>(`${base}modifyMobile`);
}
