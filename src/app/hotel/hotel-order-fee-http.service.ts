import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { Amount, HotelTrusteeFeeInfo } from './order-records';

const path = '/front/v1/hotel/';

@Injectable({ providedIn: 'root' })
export class HotelOrderFeeHttpService {
  /** Returns the booking fee for one room and night. */
  readonly getBookingServiceFee = endpoint<Amount>(path + 'getBookingServiceFee');
  readonly getBookingTrusteeFee = endpoint<HotelTrusteeFeeInfo>(path + 'getTrusteeServiceFee');

  // Not used by the app, but offered by the gateway:
  readonly getReturningServiceFee = endpoint(path + 'getReturningServiceFee');
  readonly getReturningTrusteeFee = endpoint(path + 'getReturningTrusteeFee');
}
