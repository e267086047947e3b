import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainAccountTraveler, TravelerDeletion, TravelerQuery } from './rail-account-records';

const path = '/v1/domestic-train/';

/** Requests for the travellers that are stored in a 12306 account. */
@Injectable({ providedIn: 'root' })
export class TravelerOperationHttpService {
  readonly queryTraveler = endpoint<{ travelers?: TrainAccountTraveler[] }, TravelerQuery>(
    path + 'queryTraveler',
  );
  readonly deleteTraveler = endpoint<unknown, TravelerDeletion>(path + 'deleteTraveler');

  // Not used by the app, but offered by the gateway:
  readonly addTraveler = endpoint(path + 'addTraveler');
}
