import { Injectable } from '@angular/core';
import { endpoint, endpointGet } from '@app/core/http/endpoint';
import type { AccountBasicInfo } from '@app/core/session/records';

const base = '/front/v1/account/accountInfo/';

@Injectable({ providedIn: 'root' })
export class AccountInfoHttpService {
  readonly getAccountBasicInfo = endpointGet<AccountBasicInfo>(`${base}getBasicInfo`);

  // Not used by the app, but offered by the gateway:
  readonly modifyMobile = endpoint(`${base}modifyMobile`);
}
