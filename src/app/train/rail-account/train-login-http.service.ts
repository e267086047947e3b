import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainLoginRequest, TrainLoginResult } from './rail-account-records';

const path = '/v1/domestic-train/';

@Injectable({ providedIn: 'root' })
export class TrainLoginHttpService {
  readonly login = endpoint<TrainLoginResult | null, TrainLoginRequest>(path + 'login');
  readonly loginWithExistAccount = endpoint<TrainLoginResult | null, { id: string }>(
    path + 'loginWithExistAccount',
  );

  // Not used by the app, but offered by the gateway:
  readonly loginWithExistUsername = endpoint(path + 'loginWithExistUsername');
}
