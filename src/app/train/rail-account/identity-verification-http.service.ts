import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PassengerVerification, VerifyPassengersRequest } from './rail-account-records';

const path = '/v1/domestic-train/';

type Verifications = { passengers?: PassengerVerification[] };

/** Asks the railways to verify the passengers, if the tickets are bought without the user's 12306 account. */
@Injectable({ providedIn: 'root' })
export class IdentityVerificationHttpService {
  readonly verifyIdentityAndMobile = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'verifyIdentityAndMobile',
  );
  readonly queryMobileVerifyResult = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'queryMobileVerifyResult',
  );
}
