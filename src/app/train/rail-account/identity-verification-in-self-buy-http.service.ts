/*
 * Declares the gateway request that checks whether the user's own 12306 account can buy tickets
 * for the given passengers.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { SelfBuyVerifyAnswer, SelfBuyVerifyRequest } from './rail-account-records';

@Injectable({ providedIn: 'root' })
export class IdentityVerificationInSelfBuyHttpService {
  readonly verifyBeforeSelfBuy = endpoint<SelfBuyVerifyAnswer, SelfBuyVerifyRequest>(
    '/v1/domestic-train/verifyBeforeSelfBuy',
  );
}
