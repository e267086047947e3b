import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

@Injectable({ providedIn: 'root' })
export class AccountCancelHttpService {
  /** Deletes the account of the current session. */
  readonly cancelAccount = endpoint('/front/v1/account/tmc/cancelAccount');
}
