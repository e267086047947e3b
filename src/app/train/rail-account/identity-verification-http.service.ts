import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PassengerVerification, VerifyPassengersRequest } from './rail-account-records';

const path = '/v1/domestic-train/';

type Verifications = { passengers?: PassengerVerification[] };

/** Requests with which the railways verify the passengers whose tickets our agents buy. */
@Injectable({ providedIn: 'root' })
export class IdentityVerificationHttpService {
  readonly verifyIdentityAndMobile = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'verifyIdentityAndMobile',
  );
  readonly queryMobileVerifyResult = endpoint<Verifications, VerifyPassengersRequest>(
    path + 'queryMobileVerifyResult',
  );
}
