import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PassengerVerification, VerifyPassengersRequest } from './rail-account-records';

const path = '/v1/domestic-train/';

type Verifications = { passengers?: PassengerVerification[] };

/** Has the railways verify passengers for whom our agents buy the tickets. */
@Injectable({ providedIn: 'root' })
export class IdentityVerificationHttpService {
  readonly verifyIdentityAndMobile = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'verifyIdentityAndMobile',
  );
  readonly queryMobileVerifyResult = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'queryMobileVerifyResult',
  );
}
