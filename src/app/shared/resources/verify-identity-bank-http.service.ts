/*
 * Builds the gateway calls for the bank list, each by passing `endpoint` the shared base path plus
 * an operation name. Only `getAll` declares a result type, and in it both the banks and the
 * version may be absent.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { BankRecord } from './records';

export interface BankList {
  banks?: BankRecord[];
  version?: number;
}

const path = '/basic-resource/v1/verify-identity-bank/';

@Injectable({ providedIn: 'root' })
export class VerifyIdentityBankHttpService {
  readonly getAll = endpoint<BankList>(path + 'getAll');

  // Not used by the app, but offered by the gateway:
  readonly batchDelete = endpoint(path + 'batchDelete');
  readonly create = endpoint(path + 'create');
  readonly recoveryVerifyIdentityBankPinYin = endpoint(path + 'recoveryVerifyIdentityBankPinYin');
  readonly saveUsual = endpoint(path + 'saveUsual');
  readonly search = endpoint(path + 'search');
}
