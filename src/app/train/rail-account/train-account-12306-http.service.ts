import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainAccountList, TrainLoginRequest, TrainLoginResult } from './rail-account-records';

const path = '/v1/domestic-train/';

@Injectable({ providedIn: 'root' })
export class TrainAccount12306HttpService {
  readonly getAccounts = endpoint<TrainAccountList>(path + 'getAccounts');
  readonly deleteAccounts = endpoint<unknown, { id: string }>(path + 'deleteAccount');
  readonly verifyAccountMobile = endpoint<TrainLoginResult, TrainLoginRequest>(path + 'verifyAccountMobile');
}
